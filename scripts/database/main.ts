/*
 * Holds the benchmarks that run inside the browser page. One alternates single inserts between the
 * app's database and a bare SQLite worker, the other fills the app's table and times selects from
 * it. Both build their records with the same function, and the last line hands them to the script
 * outside through the global object.
 */
import { generateRecordId, localDb } from '@/database'

const INSERTS = 10_000
const ROUND = 500
const ROWS = 100_000
const TYPES = 100

/**
 * Row 123 gets type 23, the amount 30.75 and the date 2025-01-13. The days stay between 10 and 29,
 * so they always have two digits.
 */
const row = (index: number) => ({
  _cid: generateRecordId(),
  type_id: `type ${index % TYPES}`,
  title: `午餐 ${index}`,
  amount: index / 4,
  bill_type: 'expense',
  payment: 'cash',
  date: `2025-01-${10 + (index % 20)}`,
  create_time: 1_700_000_000 + index,
})

/** SQLite as it comes, in a worker of its own: one message a statement. */
async function startBare() {
  const worker = new Worker(new URL('./bare.ts', import.meta.url), { type: 'module' })
  // Answers carry no number, so a statement must be answered before the next is sent.
  const answered = () => new Promise((done) => worker.addEventListener('message', done, { once: true }))
  // The worker's first message says that its database is open.
  await answered()
  return (sql: string, bind?: unknown[]) => {
    worker.postMessage({ sql, bind })
    return answered()
  }
}

async function timeOf(work: () => Promise<unknown>) {
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** Awaited single inserts: how many times as long as SQLite alone. They alternate, so that both meet the same machine. */
async function compareInserts() {
  const bare = await startBare()
  const columns = Object.keys(row(0))
  // The bare database gets the very table definition of the app, so that both do the same work.
  const [{ sql }] =
    (await localDb.query<{ sql: string }>("SELECT sql FROM sqlite_master WHERE name = 'money_records'")).data ?? []
  await bare(sql)
  // An array in a template string is joined with commas, which makes both lists valid SQL.
  const insert = `INSERT INTO money_records (${columns}) VALUES (${columns.map(() => '?')})`
  let ours = 0
  let theirs = 0
  for (let start = 0; start < INSERTS; start += ROUND) {
    // Built before the clock starts, so that making ids and rows costs neither side time.
    const rows = Array.from({ length: ROUND }, (_, index) => row(start + index))
    ours += await timeOf(async () => {
      for (const data of rows) await localDb.insert('money_records', data)
    })
    theirs += await timeOf(async () => {
      for (const data of rows) await bare(insert, Object.values(data))
    })
  }
  // 1.2 means that the app's database took 20 percent longer.
  return ours / theirs
}

/** Milliseconds for each of several selects of 1,000 rows out of 100,000. */
async function timeSelects() {
  await localDb.remove('money_records', { where: [] })
  // 50 batches of 2,000 make the 100,000 rows.
  for (let start = 0; start < ROWS; start += 2000) {
    await localDb.batchInsert(
      Array.from({ length: 2000 }, (_, index) => ({ table: 'money_records', data: row(start + index) })),
    )
  }
  const times: number[] = []
  for (let type = 0; type < 15; type++) {
    // The types repeat every 100 rows, so each one matches 100,000 / 100 = 1,000 records. Another
    // type each time asks for other rows.
    const where = [{ key: 'type_id', op: '=', value: `type ${type}` } as const]
    times.push(await timeOf(() => localDb.select('money_records', { where })))
  }
  return times
}

const benchmark = { compareInserts, timeSelects }
export type Benchmark = typeof benchmark

Object.assign(globalThis, { benchmark })
