/*
 * Measures how soon the home tab shows its first content and how much script and style has come by
 * then. Each round opens a phone of its own and closes its context afterwards, and the median of
 * the rounds is told.
 */
import { median, tell, withSlowPhones } from './measuring.ts'

const ROUNDS = 5

await withSlowPhones(async (address, openPhone) => {
  const kilobytes: number[] = []
  const seconds: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const page = await openPhone()
    await page.goto(address, { waitUntil: 'networkidle' })
    const first = await page.evaluate(() => {
      const content = performance.getEntriesByName('first-contentful-paint')[0].startTime
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
      // Only files that had fully arrived by the first content count; whatever loads later is left
      // out.
      const before = files.filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd <= content)
      // encodedBodySize is the size before decompression, without the headers.
      return { content, bytes: before.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) }
    })
    kilobytes.push(first.bytes / 1000)
    seconds.push(first.content / 1000)
    await page.context().close()
  }
  tell('Script and style before the first content (gzip)', median(kilobytes), 'KB', 100)
  tell('First content of the home tab', median(seconds), 's', 1)
})
