/*
 * Fills and edits a table of made-up users through the platform's database. createUsers passes the
 * field list that describes the table, so it belongs before the other calls. Rows are built from
 * random values here, while ids come from the database, and changes and removals find their rows
 * by these ids. exportText alone works without the database, on rows already read.
 */
import { dazivDatabase, type TableField } from '@/platform/database'

const databaseName = 'test_db'
const tableName = 'users'

/**
 * sampleUser leaves out `id` because it is auto-incremented; the rising ids also let listUsers
 * sort by age of entry.
 */
const userFields: TableField[] = [
  { name: 'id', type: 'INTEGER', primaryKey: true, autoIncrement: true },
  { name: 'username', type: 'VARCHAR', maxLength: 50, notNull: true, unique: true },
  { name: 'nickname', type: 'VARCHAR', maxLength: 100 },
  { name: 'age', type: 'INTEGER', defaultValue: 0 },
  { name: 'email', type: 'VARCHAR', maxLength: 200 },
  { name: 'score', type: 'REAL', defaultValue: 0 },
  { name: 'created_at', type: 'TEXT' },
]

export interface User {
  id: number
  username: string
  nickname: string
  age: number
  email: string
  score: number
  created_at: string
}

const randomBelow = (end: number) => Math.floor(Math.random() * end)
/**
 * Ages are whole numbers from 20 to 49; scores are fractions from 0 up to, but not including, 100.
 */
const randomFigures = () => ({ age: 20 + randomBelow(30), score: Math.random() * 100 })

function sampleUser(latin: string, chinese: string) {
  const number = randomBelow(10_000)
  const username = latin + number
  return {
    username,
    nickname: chinese + number,
    email: `${username}@example.com`,
    ...randomFigures(),
    created_at: new Date().toISOString(),
  }
}

/**
 * `as const` keeps `op` the literal "=" where it would otherwise widen to any string.
 */
const withId = (id: number) => [{ key: 'id', op: '=', value: id } as const]

export const createUsers = () => dazivDatabase.initTableAsync({ databaseName, tableName, fields: userFields })

/** The newest first. */
export const listUsers = () =>
  dazivDatabase.selectAsync<User>({ databaseName, tableName, order: { field: 'id', order: 'DESC' } })

export const insertUser = () => dazivDatabase.insertAsync({ databaseName, tableName, data: sampleUser('user', '用户') })

/**
 * The callback runs once per item, so the five rows get separately drawn values.
 */
export const insertFiveUsers = () =>
  dazivDatabase.batchInsertAsync({
    databaseName,
    items: Array.from({ length: 5 }, () => ({ tableName, data: sampleUser('batch', '批量') })),
  })

/**
 * Draws a new age and score; name, email and creation time are not part of the update.
 */
export const changeUser = (id: number) =>
  dazivDatabase.updateAsync({ databaseName, tableName, where: withId(id), data: randomFigures() })

export const removeUser = (id: number) => dazivDatabase.removeAsync({ databaseName, tableName, where: withId(id) })

export const removeUsers = (ids: number[]) =>
  dazivDatabase.removeAsync({ databaseName, tableName, where: [{ key: 'id', op: 'IN', value: ids }] })

export function exportText(users: User[]): string {
  return JSON.stringify({ exportTime: new Date().toISOString(), totalCount: users.length, data: users }, null, 2)
}
