import { Hono } from 'hono'
import type { Accounts, User } from '../accounts.ts'
import { attemptGuard } from '../attempts.ts'
import { ok, refuse } from '../replies.ts'
import { callerAddress, members, text } from '../requests.ts'
import { bearerToken, signedIn } from '../signedIn.ts'

/** What the app hands in where no WeChat can be asked; it signs in a guest. */
const SAMPLE_WECHAT_CODE = 'sample'

const POINTS_PER_LEVEL = 50

const pad = (number: number) => String(number).padStart(2, '0')

const dateText = (time: number) => {
  const date = new Date(time)
  const day = [date.getFullYear(), pad(date.getMonth() + 1), pad(date.getDate())].join('-')
  return `${day} ${pad(date.getHours())}:${pad(date.getMinutes())}:${pad(date.getSeconds())}`
}

/** Each level takes as many points as its number times fifty. */
function levelOf(points: number) {
  let level = 1
  while (points >= POINTS_PER_LEVEL * level) points -= POINTS_PER_LEVEL * level++
  return { level, points, required: POINTS_PER_LEVEL * level }
}

export const userInfo = (user: User) => {
  const { level, points, required } = levelOf(user.points)
  return {
    id: user.id,
    account: user.account,
    name: user.name || user.account,
    logo: user.logo,
    email: user.email,
    wx: user.wx,
    is_guest: user.guest,
    level,
    level_progress: Math.floor((points / required) * 100),
    points,
    level_required_points: required,
    created_at: dateText(user.createdAt),
  }
}

export function userArea(accounts: Accounts) {
  const attempts = attemptGuard()

  return new Hono()
    .post('/register', async (c) => {
      const { account, password } = await members(c)
      if (!/^[A-Za-z0-9]{6,20}$/.test(text(account))) return refuse(c, 403, '账号须为6~20位数字或字母')
      if (!/^.{6,50}$/s.test(text(password))) return refuse(c, 403, '密码长度请控制在6~50位')
      const user = await accounts.register(text(account), text(password))
      return user ? ok(c) : refuse(c, 403, '该账号已被注册')
    })
    .post('/login', async (c) => {
      const { account, password } = await members(c)
      const attempt = `${callerAddress(c)} ${text(account).toLowerCase()}`
      const wait = attempts.begin(attempt)
      if (wait) return refuse(c, 405, `尝试次数过多，请${wait}秒后再试`)
      const user = await accounts.withPassword(text(account), text(password))
      if (!user) return refuse(c, 403, '账号或密码错误')
      attempts.succeeded(attempt)
      return ok(c, await accounts.signIn(user))
    })
    .post('/wechatLogin', async (c) => {
      const { code } = await members(c)
      if (code !== SAMPLE_WECHAT_CODE) return refuse(c, 400, '本服务器未接入微信登录')
      return ok(c, await accounts.signIn(await accounts.addGuest()))
    })
    .post('/refreshToken', async (c) => {
      const tokens = await accounts.renew(text((await members(c)).refresh_token))
      return tokens ? ok(c, tokens) : refuse(c, 402, '登录已过期，请重新登录')
    })
    .get('/info', signedIn(accounts), (c) => ok(c, userInfo(c.var.user)))
    .get('/logout', async (c) => {
      await accounts.signOut(bearerToken(c))
      return ok(c)
    })
}
