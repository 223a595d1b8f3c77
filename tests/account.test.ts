/*
 * Drives the app in a browser through registering, signing in and out, settings and the "my" tab.
 * Each test opens its own app and reaches the server's answers it needs by routing single API
 * calls, leaving the rest to the server behind the app. Covered pages stay in the document, so the
 * helpers look in the front page, whereas dialogs, notices and the tab bar are sought in the whole
 * page. Most steps end by waiting for a text, which proves that the page has arrived before the
 * next tap.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp } from './harness'

const PASSWORD = 'secret-1'

/** The page in front; covered ones stay in the document. */
const front = (page: Page) => page.locator('.page:not(.off)')

const button = (page: Page, name: string) => front(page).getByRole('button', { name, exact: true })

/**
 * An empty string for again is still typed in, and clears what an earlier round left there; only
 * undefined skips the field, which the login form does not have.
 */
async function fillIn(page: Page, account: string, password: string, again?: string) {
  await front(page).getByPlaceholder('请输入账号').fill(account)
  await front(page).getByPlaceholder('请输入密码').fill(password)
  if (again !== undefined) await front(page).getByPlaceholder('请再次输入密码').fill(again)
}

/** From the login page to the user's own, with a new account. */
async function register(page: Page, account: string) {
  // The agreement is asked for when the login page opens and has to be answered before anything
  // else is tapped.
  await button(page, '同意并继续').tap()
  await button(page, '去注册').tap()
  await fillIn(page, account, PASSWORD, PASSWORD)
  await button(page, '立即注册').tap()
  await front(page).getByText('个人中心').waitFor()
}

async function openMyTab(page: Page) {
  await page.getByRole('button', { name: '我的' }).tap()
  await front(page).getByText('工具开发数量').waitFor()
}

test('a new user registers, stays signed in after a reload and without a network, and signs out', async () => {
  const { page } = await openApp()
  await openMyTab(page)
  await front(page).getByText('未登录').tap()
  await register(page, 'xiaoming1')
  await front(page).getByRole('heading', { name: 'xiaoming1' }).waitFor()

  // With the clock an hour ahead and every API call cut off, the name shown after the reload can
  // only come from what the device has kept.
  await page.clock.setSystemTime(Date.now() + 60 * 60_000)
  await page.route('**/api/**', (route) => route.abort())
  await page.reload()
  await page.goBack()
  await front(page).getByText('xiaoming1').waitFor()
  // Signing out happens with the network back.
  await page.unroute('**/api/**')

  await front(page).getByText('查看个人主页').tap()
  await button(page, '退出登录').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  // Signing out leads to the login page, which asks for the agreement again; refusing it leads
  // back to the tab, now without a user.
  await button(page, '不同意').tap()
  await front(page).getByText('未登录').waitFor()
})

test('a login that fails says why and keeps what was typed; an early leaver stays where he went', async () => {
  const { page, address } = await openApp({ path: '/pages/login/login' })
  const login = '**/api/v1/user/login'
  const fails = async (told: string) => {
    await button(page, '立即登录').tap()
    await page.getByRole('status').getByText(told).waitFor()
  }
  await button(page, '同意并继续').tap()
  await fails('账号不能为空')
  // Login does not apply the rules of registration: this account and the 25 spaces are sent, and
  // the answer is the one for wrong credentials, not one about their form.
  await fillIn(page, '小明_01 🙂', ' '.repeat(25))
  await fails('账号或密码错误')
  // The newest route for an address is asked first, so each of the following answers replaces the
  // one before without an unroute.
  await page.route(login, (route) => route.abort())
  await fails('网络请求失败')
  await page.route(login, (route) => route.fulfill({ status: 502, body: '<h1>Bad Gateway</h1>' }))
  await fails('网络异常')
  // A success code with an incomplete set of tokens must not count as a login.
  await page.route(login, (route) => route.fulfill({ json: { code: 200, data: { access_token: 'half' } } }))
  await fails('登录数据异常，请重新登录')
  // This tap takes the consent away again; the next one on the same text, further down, gives it
  // back.
  await front(page).getByText('我已阅读并同意').tap()
  await fails('请先阅读并同意用户协议和隐私政策')
  expect(await front(page).getByPlaceholder('请输入账号').inputValue()).toBe('小明_01 🙂')

  await front(page).getByText('我已阅读并同意').tap()
  const account = { account: 'xiaoming3', password: PASSWORD }
  // Registers past the page, so that the login form stays open and the account exists.
  await page.request.post(`${address}/api/v1/user/register`, { data: account })
  await fillIn(page, account.account, account.password)
  // Holds the login request until answer is called. The user can thus leave the login page and
  // open the tab while the request is under way, and the late success must sign him in without
  // moving him elsewhere.
  let answer = () => {}
  const answered = new Promise<void>((resolve) => {
    answer = resolve
  })
  // As the newest route it also overrides the half login above, and lets the request go on to the
  // server.
  await page.route(login, async (route) => {
    await answered
    await route.continue()
  })
  await button(page, '立即登录').tap()
  await button(page, '返回').tap()
  await openMyTab(page)
  answer()
  await page.getByRole('status').getByText('登录成功').waitFor()
  await front(page).getByText('xiaoming3').waitFor()
  // The tab is still in front after the login has succeeded.
  await front(page).getByText('工具开发数量').waitFor()
})

test('registration refuses what no account can be, and sends nothing', async () => {
  const { page } = await openApp({ path: '/pages/login/login' })
  const sent: string[] = []
  // Listens before the first tap, so that no request is missed; the check at the end looks only at
  // user calls, as the page may load other things.
  page.on('request', (request) => sent.push(request.url()))
  await button(page, '同意并继续').tap()
  await button(page, '去注册').tap()
  // The lengths lie just outside 6 to 20: "ming5" has five characters, the long password 21. That
  // password comes with an empty repetition, which shows that length is judged before equality.
  // The last case differs by one trailing space, which must not be trimmed away.
  for (const [account, password, again, told] of [
    ['', PASSWORD, PASSWORD, '账号不能为空'],
    ['xiao ming', PASSWORD, PASSWORD, '账号只能是数字或字母'],
    ['<script>', PASSWORD, PASSWORD, '账号只能是数字或字母'],
    ['ming5', PASSWORD, PASSWORD, '账号长度请控制在6~20位'],
    ['xiaoming', 'x'.repeat(21), '', '密码长度请控制在6~20位'],
    ['xiaoming', PASSWORD, `${PASSWORD} `, '两次密码输入不相同'],
  ]) {
    await fillIn(page, account, password, again)
    await button(page, '立即注册').tap()
    await page.getByRole('status').getByText(told).waitFor()
  }
  expect(sent.filter((url) => url.includes('/user/'))).toEqual([])
})

test('an expired token renews itself unseen; when the server has ended the sign-in, the login leads back', async () => {
  const { page } = await openApp({ path: '/pages/login/login' })
  await register(page, 'xiaoming2')
  const info = '**/api/v1/user/info'
  // Only the first request for the user is refused; the repeated one reaches the server.
  await page.route(info, (route) => route.fulfill({ json: { code: 401, msg: 'Token失效' } }), { times: 1 })
  // Both waits begin before the reload, or a quick answer could slip by. The second looks for code
  // 200, so the refused reply does not satisfy it.
  const renewal = page.waitForResponse('**/refreshToken')
  const answer = page.waitForResponse(
    async (reply) => reply.url().endsWith('/info') && (await reply.json()).code === 200,
  )
  await page.reload()
  await Promise.all([renewal, answer])
  await front(page).getByRole('heading', { name: 'xiaoming2' }).waitFor()
  expect(await page.getByText('需要登录').count()).toBe(0)

  await button(page, '返回').tap()
  // Code 402, unlike 401, is not followed by a renewal but by the question whether to log in.
  await page.route(info, (route) => route.fulfill({ json: { code: 402 } }), { times: 1 })
  await openMyTab(page)
  await page.getByRole('button', { name: '去登录' }).tap()
  await button(page, '同意并继续').tap()
  await fillIn(page, 'xiaoming2', PASSWORD)
  await button(page, '立即登录').tap()
  await front(page).getByText('工具开发数量').waitFor()
  await front(page).getByText('xiaoming2').waitFor()
})

test('settings last; a dark theme is there before anything is drawn', async () => {
  const { page } = await openApp({ path: '/pages/set/set' })
  // A locator is looked up anew at each use, so this one still works after the reload.
  const notices = front(page).getByRole('switch', { name: '消息通知' })
  await notices.tap()
  await page.getByText('消息通知已关闭').waitFor()
  await button(page, '夜间模式 正常模式').tap()
  await page.getByRole('button', { name: '夜间模式', exact: true }).last().tap()
  await page.getByText('已切换到夜间模式').waitFor()

  // Runs before the page's own scripts and notes the body's background in each frame. The set
  // keeps distinct colours, so a single entry at the end means that no light frame came before the
  // dark one.
  await page.addInitScript(() => {
    const seen = new Set<string>()
    const look = () => {
      if (document.body) seen.add(getComputedStyle(document.body).backgroundColor)
      requestAnimationFrame(look)
    }
    look()
    Object.assign(globalThis, { seen })
  })
  await page.reload()
  await front(page).getByText('夜间模式').first().waitFor()
  expect(await page.evaluate('[...seen]')).toEqual(['rgb(14, 13, 20)'])
  expect(await notices.getAttribute('aria-checked')).toBe('false')

  // Makes each write to IndexedDB fail as if storage were full. The switch must then stay at the
  // saved state, off, and not show the value that was lost.
  await page.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
  await notices.tap()
  await page.getByText('保存失败，请重试').waitFor()
  expect(await notices.getAttribute('aria-checked')).toBe('false')
})

test('clearing the cache keeps the user, the settings and the chosen folder', async () => {
  const { page } = await openApp({ path: '/pages/login/login' })
  // A test cannot operate the system's folder dialog, so the picker returns a folder from the
  // browser's private storage. The replacement is gone after the reload; the name shown then comes
  // from the stored choice.
  await page.evaluate(() => {
    const picked = async () => (await navigator.storage.getDirectory()).getDirectoryHandle('我的文件', { create: true })
    Object.assign(globalThis, { showDirectoryPicker: picked })
  })
  await register(page, 'xiaoming4')
  await button(page, '返回').tap()
  await openMyTab(page)
  await button(page, '设置').tap()
  await front(page).getByText('文件保存目录').tap()
  await page.getByText('保存目录已设置').waitFor()
  await front(page).getByText('清理缓存').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByText('缓存已清理').waitFor()

  await page.reload()
  await front(page).getByText('我的文件').waitFor()
  await front(page).getByText('恢复默认保存目录').tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await front(page).getByText('默认下载目录').waitFor()
  await button(page, '返回').tap()
  await front(page).getByText('xiaoming4').waitFor()
})

test('the "my" tab shows a level from the second on, and tells of pages still to come', async () => {
  const { page } = await openApp({ path: '/pages/login/login' })
  await button(page, '同意并继续').tap()
  await button(page, '快捷登录').tap()
  await page.getByRole('button', { name: '微信登录' }).tap()
  await front(page).getByText('个人中心').waitFor()
  await button(page, '返回').tap()
  await openMyTab(page)
  await front(page).getByText('微信体验用户').tap()
  await page.getByText('该页面正在建设中，敬请期待').waitFor()
  // The quick login's user has no level to show, and count does not wait, so the notice before it
  // has to be there first.
  expect(await front(page).getByText(/^Lv/).count()).toBe(0)

  const data = { name: '小明', is_guest: false, level: 2, level_progress: 37.6 }
  await page.route('**/api/v1/user/info', (route) => route.fulfill({ json: { code: 200, data } }))
  // Leaving the tab and coming back makes it ask for the user again, which brings in the routed
  // data.
  await button(page, '设置').tap()
  await button(page, '返回').tap()
  await front(page).getByText('Lv.2').waitFor()
  // 37.6 is rounded to a whole percent.
  expect(await front(page).locator('.track i').getAttribute('style')).toContain('38%')
})

test('on iOS the entries and the quick login that its store forbids are missing', async () => {
  const { page } = await openApp({ path: '/pages/my/my', settings: { PLATFORM: 'ios' } })
  // The count below does not wait, so the page has to be drawn before it.
  await button(page, '设置').waitFor()
  expect(await front(page).locator('section button').count()).toBe(9)
  expect(
    await front(page)
      .getByText(/打赏支持|分享应用|官方网站/)
      .count(),
  ).toBe(0)
  await front(page).getByText('未登录').tap()
  // It is enough that the button is in the document; it need not be visible. Once it is there, the
  // missing quick login is really missing and not just late.
  await button(page, '忘记密码').waitFor({ state: 'attached' })
  expect(await front(page).getByText('快捷登录').count()).toBe(0)
})
