/*
 * Checks what the stores keep, share and refuse, through the functions that the test page offers
 * as a promise. Tests reload the page or open a second window in the same browser context, which
 * shares its storage, to tell lasting data from temporary data and to see changes arrive
 * elsewhere. Files are compared by their path or text, because a Blob cannot come back from
 * evaluate.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { openSource } from './harness'
import type { Stores } from './stores/main'

declare const stores: Promise<Stores>

const open = () => openSource('/tests/stores/')

async function openSecond(page: Page) {
  const second = await page.context().newPage()
  await second.goto(page.url())
  return second
}

const read = (page: Page, path: string) =>
  page.evaluate(async (path) => (await (await stores).readFile(path))?.text(), path)

test('a reload keeps values, secrets and files; temporary files end with the last window', async () => {
  const page = await open()
  const [kept, temporary] = await page.evaluate(async () => {
    const { storage, secureStore, writeFile } = await stores
    await storage.set('shop', { name: '小店', prices: [1.5] })
    await secureStore.set('token', 'abc')
    const file = new Blob(['text'])
    return Promise.all([writeFile(file, 'a.txt'), writeFile(file, 'a.txt', { temporary: true })])
  })
  await page.reload()
  expect(
    await page.evaluate(async () => {
      const { storage, secureStore } = await stores
      return [storage.get('shop'), secureStore.get('token')]
    }),
  ).toEqual([{ name: '小店', prices: [1.5] }, 'abc'])
  expect([await read(page, kept), await read(page, temporary)]).toEqual(['text', 'text'])

  const second = await openSecond(page)
  expect(await read(second, temporary)).toBe('text')
  // As long as one window is open the temporary file lives. It is gone once the first has closed
  // and the second has left for about:blank.
  await page.close()
  await second.goto('about:blank')
  const later = await openSecond(page)
  expect([await read(later, kept), await read(later, temporary)]).toEqual(['text', undefined])
})

test('a sign-out and a changed value reach the other window', async () => {
  const page = await open()
  await page.evaluate(async () => (await stores).secureStore.set('token', 'abc'))
  const second = await openSecond(page)
  const seen = () =>
    second.evaluate(async () => {
      const { storage, secureStore } = await stores
      return [secureStore.get('token'), storage.get('theme')]
    })
  expect(await seen()).toEqual(['abc', undefined])
  await page.evaluate(async () => {
    const { storage, secureStore } = await stores
    await Promise.all([secureStore.remove('token'), storage.set('theme', 'dark')])
  })
  // A removed secret reads as an empty string, while a stored value that was never set reads as
  // undefined above.
  await expect.poll(seen).toEqual(['', 'dark'])
})

test('no secret can be read from what the browser keeps', async () => {
  const page = await open()
  const everything = await page.evaluate(async () => {
    const { storage, secureStore } = await stores
    await storage.set('plain', 'to be found')
    await secureStore.set('token', 'not to be found')

    const done = <T>(request: IDBRequest<T>) =>
      new Promise<T>((settle) => {
        request.onsuccess = () => settle(request.result)
      })
    // CryptoKey and ArrayBuffer are tested before Object, since they have no values of their own
    // to list and would come out empty. A key that may not be exported rejects, and becomes the
    // words that are looked for below. latin1 turns each byte into one character, so plain text
    // inside a buffer would show.
    const asText = async (thing: unknown): Promise<string> => {
      if (thing instanceof CryptoKey) return crypto.subtle.exportKey('raw', thing).then(asText, () => 'a locked key')
      if (thing instanceof ArrayBuffer) return new TextDecoder('latin1').decode(thing)
      if (ArrayBuffer.isView(thing)) return new TextDecoder('latin1').decode(thing)
      if (thing instanceof Object) return (await Promise.all(Object.values(thing).map(asText))).join()
      return String(thing)
    }
    const found = [JSON.stringify(localStorage), JSON.stringify(sessionStorage), document.cookie]
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await done(indexedDB.open(name))
      for (const store of database.objectStoreNames) {
        found.push(await asText(await done(database.transaction(store).objectStore(store).getAll())))
      }
    }
    return found.join()
  })
  // Finding the plain value shows that the search reaches stored data; without that, not finding
  // the secret would prove nothing.
  expect(everything).toContain('to be found')
  expect(everything).toContain('a locked key')
  expect(everything).not.toContain('not to be found')
})

test('what the browser refuses to keep is told, and the old value stays', async () => {
  const page = await open()
  const { href, origin } = new URL(page.url())
  const browser = await page.context().newCDPSession(page)
  // Chromium remembers for half a minute how much room an open database has.
  await page.goto('about:blank')
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1_000_000 })
  await page.goto(href)
  const outcome = await page.evaluate(async () => {
    const { storage, writeFile } = await stores
    await storage.set('note', 'old')
    const large = 'x'.repeat(5_000_000)
    // Not awaited yet: the new value of 5,000,000 characters can be read at once. The quota of
    // 1,000,000 bytes then refuses it, set answers false and the old value is back; a refused file
    // gives an empty path.
    const writing = storage.set('note', large)
    const shownMeanwhile = storage.get<string>('note')?.length
    return [shownMeanwhile, await writing, storage.get('note'), await writeFile(new Blob([large]), 'large.txt')]
  })
  expect(outcome).toEqual([5_000_000, false, 'old', ''])
})

test('a picked picture has a path of its own each time, and can be shown', async () => {
  const page = await open()
  await page.evaluate(() => {
    document.body.innerHTML = '<button>pick</button><img>'
    document.querySelector('button')?.addEventListener('click', async () => {
      const { pickFiles, fileUrl } = await stores
      const paths = await pickFiles({ accept: 'image/*', multiple: true })
      const image = document.querySelector('img') as HTMLImageElement
      image.src = await fileUrl(paths[0])
      // Written last, after the picture has its address, because pick waits for this mark.
      document.body.dataset.picked = JSON.stringify(paths)
    })
  })
  const pick = async () => {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.click('button')])
    await chooser.setFiles(['public/icons/icon-192.png', 'public/icons/icon-512.png'])
    const picked = await page.waitForSelector('[data-picked]')
    return picked.evaluate((body: HTMLElement) => {
      const paths: string[] = JSON.parse(body.dataset.picked ?? '')
      // Without this the second pick would find the mark of the first and answer its old paths.
      delete body.dataset.picked
      return paths
    })
  }
  const paths = [...(await pick()), ...(await pick())]
  expect(paths.map((path) => path.split('/').at(-1))).toEqual([
    'icon-192.png',
    'icon-512.png',
    'icon-192.png',
    'icon-512.png',
  ])
  // Both picks take the same two files, so the names repeat while the four paths must differ.
  expect(new Set(paths).size).toBe(4)
  await expect.poll(() => page.locator('img').evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(192)
})

test('an upload sends its fields before the whole file, and says when it fails', async () => {
  const server = createServer(async (request, reply) => {
    if (request.url === '/slow') return
    const form = await buffer(request)
    // Takes the name of each form part and, where there is one, its file name. A missing file name
    // is undefined and becomes null in JSON, which is what the two fields show below.
    const parts = [...form.toString().matchAll(/name="(.*?)"(?:; filename="(.*?)")?/g)].map(([, name, file]) => [
      name,
      file,
    ])
    // The server's port makes it another origin, so the page may read the reply only with this
    // header.
    reply.setHeader('Access-Control-Allow-Origin', '*')
    reply.end(JSON.stringify({ parts, large: form.length > 3_000_000 }))
  })
  await new Promise<void>((ready) => server.listen(0, 'localhost', ready))
  // close waits for open connections, and the one to /slow may still hang, so all are cut off.
  onTestFinished(() => void server.close().closeAllConnections())
  const address = `http://localhost:${(server.address() as AddressInfo).port}`

  const page = await open()
  const outcome = await page.evaluate(async (address) => {
    const { uploadForm, writeFile } = await stores
    const file = await writeFile(new Blob(['x'.repeat(3_000_000)]), '猫.txt')
    let progress = 0
    const onProgress = (sent: number) => {
      progress = sent
    }
    const reply = await uploadForm({ url: `${address}/`, file, fields: { token: 't', 'x:id': '7' }, onProgress })
    // Turns the error into text, which evaluate can bring back; an upload that succeeds would
    // answer an object and fail the check.
    const failure = (url: string, path = file) => uploadForm({ url, file: path, timeout: 300 }).catch(String)
    return [reply, progress, await failure(`${address}/slow`), await failure(address, '/_files/gone/a.txt')]
  }, address)
  expect(outcome).toEqual([
    {
      status: 200,
      body: {
        parts: [
          ['token', null],
          ['x:id', null],
          ['file', '猫.txt'],
        ],
        large: true,
      },
    },
    100,
    expect.stringContaining('timeout'),
    expect.stringContaining('TransportError'),
  ])
})
