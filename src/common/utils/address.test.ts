/*
 * Checks in tables how typed or stored text is sorted into web addresses, addresses for other apps
 * and refused ones.
 */
import { expect, test } from 'vitest'
import { isSystemScheme, isURL, normalizeWebUrl } from './address'

// "localhost:8080/x" looks like a scheme with a rest, but without "//" after the colon it counts
// as a host and gets https. Control characters go before the scheme is read, so a line break
// inside "javascript" does not hide it.
test.each([
  ['example.com/path', 'https://example.com/path'],
  ['  example.com ', 'https://example.com'],
  ['example.com/?u=http://b.com', 'https://example.com/?u=http://b.com'],
  ['localhost:8080/x', 'https://localhost:8080/x'],
  ['Https://example.com', 'Https://example.com'],
  [' //cdn.example.com/a.js', 'https://cdn.example.com/a.js'],
  ['tel:10086', 'tel:10086'],
  ['myapp://open?id=1', 'myapp://open?id=1'],
  ['/pages/index/index', ''],
  ['   ', ''],
  ['javascript:alert(1)', ''],
  ['JavaScript://example.com/%0aalert(1)', ''],
  ['java\nscript:alert(1)', ''],
  ['\u0001 javascript:alert(1)', ''],
  ['data:text/html,<script>alert(1)</script>', ''],
  ['blob:https://example.com/1', ''],
  ['about:blank', ''],
  ['view-source:https://example.com', ''],
])('%j is opened as %j', (text, address) => {
  expect(normalizeWebUrl(text)).toBe(address)
})

// An unlisted scheme needs "//" or "?" after its colon; that keeps "example.com:8080" out.
test.each([
  ['tel:10086', true],
  ['MAILTO:a@example.com', true],
  ['market://details?id=1', true],
  ['market:?id=1', true],
  ['myapp://open', true],
  ['myapp:open', false],
  ['HTTPS://example.com', false],
  ['example.com:8080', false],
  ['javascript://example.com/%0aalert(1)', false],
  ['about:blank', false],
  ['', false],
])('%j goes to another app: %s', (text, expected) => {
  expect(isSystemScheme(text)).toBe(expected)
})

test.each([
  ['https://example.com', true],
  ['HTTP://example.com', true],
  ['http://ab c', false],
  ['http://a ', true],
  ['http:// a', false],
  ['https://a', false],
  ['ftp://example.com', false],
  ['/api/v1/user/info', false],
])('%j is absolute: %s', (text, expected) => {
  expect(isURL(text)).toBe(expected)
})
