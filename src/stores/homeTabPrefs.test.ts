/*
 * Pins down how a user's stored choice is laid over the server's tabs, with plain objects and
 * neither storage nor network.
 */
import { expect, test } from 'vitest'
import { applyHomeTabPrefs, LATEST_TAB, type MainTab } from './homeTabPrefs'

const tab = (key: string, more: Partial<MainTab> = {}): MainTab => ({ key, type: 'subtool', ...more })
const keysOf = (tabs: MainTab[]) => tabs.map(({ key }) => key)

test('a new user sees the latest tools first, then what is fun', () => {
  const { allTabs, prefOrder, mainTabs } = applyHomeTabPrefs([
    tab('all', { type: 'category' }),
    tab('funny'),
    tab('hot'),
    tab('creative'),
  ])
  expect(allTabs[0]).toEqual(LATEST_TAB)
  expect(prefOrder).toEqual(['latest', 'funny', 'hot', 'creative'])
  // "hot" is on offer but not shown: with no saved order only the latest tab, "funny" and
  // "creative" start switched on.
  expect(keysOf(mainTabs)).toEqual(['latest', 'funny', 'creative'])
})

test("the user's order holds, forgets what is gone and gets new tabs switched off at its end", () => {
  const { prefOrder, prefEnabled, mainTabs } = applyHomeTabPrefs([tab('hot'), tab('news')], {
    enabled: { hot: true, latest: true, gone: true, mine: true },
    order: ['mine', 'hot', 'gone', 'latest'],
    customTabs: [tab('mine', { url: 'https://example.com' }), tab('hot', { label: 'an old copy' })],
  })
  // "gone" drops out of the saved order, then all keys (latest, hot, news, mine) are appended
  // without repeats, which adds just "news".
  expect(prefOrder).toEqual(['mine', 'hot', 'latest', 'news'])
  expect(prefEnabled.news).toBe(false)
  expect(keysOf(mainTabs)).toEqual(['mine', 'hot', 'latest'])
  // The server's "hot" has no label, so an undefined one proves that the user's old copy under
  // that key was ignored.
  expect(mainTabs[1].label).toBeUndefined()
})

test('a mandatory tab is on whatever the user stored', () => {
  const tabs = [tab('notice', { mandatory: true }), tab('hot')]
  // An empty saved order still counts as a choice, so even "latest" is off here.
  expect(keysOf(applyHomeTabPrefs(tabs, { enabled: {}, order: [] }).mainTabs)).toEqual(['notice'])
  expect(keysOf(applyHomeTabPrefs(tabs).mainTabs)).toEqual(['latest', 'notice'])
})

test('a ranking of the newest tools under another key is the latest tab', () => {
  const newest = tab('new', { type: 'ranking', ranking_type: 'latest' })
  const { allTabs, mainTabs } = applyHomeTabPrefs([tab('hot'), newest])
  expect(allTabs).toHaveLength(2)
  // The defaults follow the key of whichever tab counts as latest, so "new" is on and "hot" is
  // off.
  expect(mainTabs).toEqual([newest])
})
