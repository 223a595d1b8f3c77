/*
 * Runs the group service against the local database and checks the order, uniqueness, renaming and
 * removal of groups and their tools. The helpers `load` and `group` throw when the service
 * refuses, so a failed preparation ends the test with the service's own message. Most results are
 * compared as an outline, one line of text for each group.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { localDb } from '@/database'
import { toolGroupService as groups } from './toolGroupService'

vi.spyOn(console, 'warn').mockImplementation(() => {})
vi.spyOn(console, 'error').mockImplementation(() => {})

beforeEach(async () => {
  // Tools sit in a table of their own, so both are emptied; the first test expects to start with
  // no groups.
  await localDb.execute(['DELETE FROM user_tool_group', 'DELETE FROM user_tool_group_item'])
})

async function load() {
  const found = await groups.loadGroups()
  if (!found.success) throw new Error(found.message)
  return found.data
}

async function group(name: string) {
  const added = await groups.addGroup(name)
  if (!added.success) throw new Error(added.message)
  return added._cid
}

/**
 * A group without tools still gets the colon and the space, as in '新: '.
 */
const outline = async () =>
  (await load()).map(({ name, items }) => `${name}: ${items.map((item) => item.name).join(' ')}`)

test('groups hold copies of tools in their order; a path stands once in a group', async () => {
  expect(await load()).toEqual([])
  const [work, fun] = [await group(' 工作 '), await group('娱乐')]
  const add = (name: string, to = work) => groups.addToolToGroup(to, { name, page_path: `/${name} `, color: '#102030' })
  // All four start without waiting for one another, yet the second 'a' for the same group must be
  // refused and the order must hold. The same path in the other group is allowed.
  expect(await Promise.all([add('a'), add('b'), add('a'), add('a', fun)])).toMatchObject([
    { success: true },
    { success: true },
    { success: false, message: '该工具已在分组中' },
    { success: true },
  ])
  expect(await groups.addToolToGroup(work, { name: 'x' })).toEqual({ success: false, message: '工具路径为空' })
  expect(await outline()).toEqual(['工作: a b', '娱乐: a'])
  const [{ items }] = await load()
  // The path was passed as '/b ' and must come back trimmed; a tool given without an id has null
  // there.
  expect(items[1]).toMatchObject({ tool_id: null, path: '/b', background_color: '#102030', sort_order: 2 })
})

test('groups and their tools change places, names and end together', async () => {
  const [one, two] = [await group('1'), await group('2')]
  for (const path of ['/a', '/b', '/c']) await groups.addToolToGroup(one, { name: path, path })
  const [a, b, c] = (await load())[0].items.map(({ _cid }) => _cid)
  // The new places are c 0, a 1 and b 2. Removing a leaves 0 and 2, so /d needs a place above 2 to
  // come last.
  await groups.updateToolSort([c, a, b].map((id, sort_order) => ({ id, sort_order })))
  await groups.removeToolFromGroup(a)
  await groups.addToolToGroup(one, { name: '/d', path: '/d' })
  await groups.updateGroupSort([two, one].map((id, sort_order) => ({ id, sort_order })))
  await groups.renameGroup(two, ' 新 ')
  expect(await outline()).toEqual(['新: ', '1: /c /b /d'])

  await groups.removeGroup(one)
  expect(await outline()).toEqual(['新: '])
  // Reads the table itself, since tools left behind by a removed group would not show in an
  // outline built from groups.
  expect((await localDb.select('user_tool_group_item')).data).toEqual([])
})

test('a failed read is no empty list', async () => {
  // Fails a single read; its text has to reach the caller as the message.
  vi.spyOn(localDb, 'select').mockResolvedValueOnce({ ok: false, msg: 'locked', data: null })
  expect(await groups.loadGroups()).toEqual({ success: false, message: 'locked' })
})
