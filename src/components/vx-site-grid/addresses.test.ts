/*
 * Feeds typed sites to validateSite and pasted lines to parseBatch, and fixes which text counts as
 * an address, which message a bad one gets and what is left of a line as the name.
 */
import { expect, test } from 'vitest'
import { parseBatch, validateSite } from './addresses'

// 'a.c' has one character behind its dot and '.com' none before it, so neither is a domain.
test.each([
  [' ', 'a.com', '请输入名称'],
  ['名', ' ', '请输入网址'],
  ['名', ' a.cn ', ''],
  ['名', '//a.cn/x', ''],
  ['名', 'HTTP://10.0.0.12:8080/?a=1', ''],
  ['名', 'ftp://a.com', '网址格式不正确'],
  ['名', 'javascript://a.com', '网址格式不正确'],
  ['名', 'localhost/a.html', '网址格式不正确'],
  ['名', 'a.c', '网址格式不正确'],
  ['名', '.com', '网址格式不正确'],
  ['名', 'a.com/x y', '网址格式不正确'],
])('the site "%s" at "%s" gives "%s"', (name, url, message) => {
  expect(validateSite({ name, url })).toBe(message)
})

test.each([
  ['甲,https://a.com/x?y=1', '甲', 'https://a.com/x?y=1'],
  ['HTTP://a.com 我的 网站\r', '我的 网站', 'HTTP://a.com'],
  ['https://a.com/path', 'a.com', 'https://a.com/path'],
  ['甲、//a.com', '甲', 'https://a.com'],
  ['甲;https://a.com|乙', '甲 乙', 'https://a.com'],
  ['甲，https://a.com', '甲，', 'https://a.com'],
  ['a.com', 'a.com', 'https://a.com'],
  ['甲 a.com 乙', '甲 乙', 'https://a.com'],
  ['我的 网站\ta.com', '我的 网站', 'https://a.com'],
  ['a.com/path', 'a.com', 'https://a.com/path'],
])('the line "%s" is the site "%s" at %s', (line, name, url) => {
  const [site] = parseBatch(line)
  // An address or separator taken from the middle leaves several blanks in the name; the test
  // folds them.
  expect({ ...site, name: site.name.replace(/ +/g, ' ') }).toEqual({ name, url })
})

test('lines without an address are passed over', () => {
  expect(parseBatch('\n  \n # https://a.com\n只有文字\nhttp://localhost\n,|,')).toEqual([])
})
