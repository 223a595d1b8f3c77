/*
 * Turns structured calls (a table, conditions, an order, data) into SQL for one open SQLite
 * database and gives rows back as plain objects. Names go into the text quoted, operators and
 * directions come from fixed lists, and values are bound in the order of the question marks. Two
 * caches live as long as the object: prepared statements by their SQL, and column names by table,
 * which `initTable` and `execute` empty after each statement. `query` and `execute` run the
 * caller's SQL as it stands.
 */
import type { Database, PreparedStatement } from '@sqlite.org/sqlite-wasm'
import type {
  BatchInsertCall,
  DBOrderBy,
  DBWhereCondition,
  ExecuteCall,
  InitTableCall,
  InsertCall,
  QueryCall,
  RemoveCall,
  Row,
  SelectCall,
  SqlValue,
  TableField,
  UpdateCall,
} from './types.ts'

/**
 * `filter` binds a value only where the entry has a question mark. IN takes its whole list as one
 * JSON text, so [1, 2] and [1, 2, 3] share a prepared statement, and an empty list matches no row.
 */
const CONDITIONS: Record<DBWhereCondition['op'], string> = {
  '=': '= ?',
  '!=': '!= ?',
  '<': '< ?',
  '<=': '<= ?',
  '>': '> ?',
  '>=': '>= ?',
  LIKE: "LIKE ? ESCAPE '\\'",
  IN: 'IN (SELECT value FROM json_each(?))',
  'IS NOT NULL': 'IS NOT NULL',
}
const DIRECTIONS: Record<DBOrderBy['order'], string> = { ASC: 'ASC', DESC: 'DESC' }
const TYPES: Record<TableField['type'], string> = { TEXT: 'TEXT', INTEGER: 'INTEGER', REAL: 'REAL', VARCHAR: 'VARCHAR' }

function pick<T>(list: Record<string, T>, name: string): T {
  // A plain lookup would also find inherited names such as "toString"; only the list's own may
  // reach the SQL.
  if (!Object.hasOwn(list, name)) throw new Error(`not allowed: ${name}`)
  return list[name]
}

const quote = (name: string) => `"${name.replaceAll('"', '""')}"`
/**
 * A default stands in the text of CREATE TABLE, which takes no bound values, so quotes in it are
 * doubled: it's becomes 'it''s'.
 */
const literal = (value: string | number) => (typeof value === 'number' ? value : `'${value.replaceAll("'", "''")}'`)

function fieldSql({ name, type, maxLength, ...field }: TableField) {
  const parts = [quote(name), pick(TYPES, type) + (maxLength ? `(${Number(maxLength)})` : '')]
  if (field.primaryKey) parts.push(field.autoIncrement ? 'PRIMARY KEY AUTOINCREMENT' : 'PRIMARY KEY')
  if (field.notNull) parts.push('NOT NULL')
  if (field.unique) parts.push('UNIQUE')
  if (field.defaultValue !== undefined) parts.push(`DEFAULT ${literal(field.defaultValue)}`)
  return parts.join(' ')
}

/** Records and lists are kept as their JSON text; SQLite itself takes true and false as 1 and 0. */
const bindable = (value: unknown) => (value instanceof Object ? JSON.stringify(value) : (value ?? null)) as SqlValue

/** Beyond what JavaScript counts exactly, whole numbers come as BigInt, which neither JSON nor arithmetic takes. */
const plain = (value: SqlValue) => (typeof value === 'bigint' ? Number(value) : value)

const toRow = (names: string[], values: SqlValue[]): Row =>
  Object.fromEntries(names.map((name, index) => [name, plain(values[index])]))

/** What callers may do with the tables of one open database. Every value is bound, every name one of the table's own. */
export class Tables {
  private statements = new Map<string, PreparedStatement>()
  private columns = new Map<string, string[]>()

  constructor(readonly database: Database) {}

  initTable({ tableName, fields }: InitTableCall) {
    this.change(`CREATE TABLE IF NOT EXISTS ${quote(tableName)} (${fields.map(fieldSql).join(', ')})`)
  }

  query({ sql }: QueryCall): Row[] {
    const columnNames: string[] = []
    const rows = this.database.exec({ sql, columnNames, rowMode: 'array', returnValue: 'resultRows' })
    return rows.map((values) => toRow(columnNames, values))
  }

  execute({ sql, useTrans }: ExecuteCall) {
    const run = () => {
      for (const statement of [sql].flat()) this.change(statement)
    }
    // A savepoint takes everything back when a statement throws; without it, the statements before
    // the failing one stay done.
    useTrans ? this.database.savepoint(run) : run()
  }

  select({ tableName, where = [], order = [], limit = -1, offset = 0 }: SelectCall): Row[] {
    const filter = this.filter(tableName, where)
    const keys = [order].flat().map((key) => `${this.column(tableName, key.field)} ${pick(DIRECTIONS, key.order)}`)
    // `rowid` comes last to settle ties, and a limit of -1 means no limit to SQLite.
    const sql = `SELECT * FROM ${quote(tableName)}${filter.sql} ORDER BY ${[...keys, 'rowid'].join(', ')} LIMIT ? OFFSET ?`
    return this.run(sql, [...filter.values, limit, offset])
  }

  insert({ tableName, data }: InsertCall) {
    const names = Object.keys(data).map((name) => this.column(tableName, name))
    const places = names.map(() => '?')
    this.run(`INSERT INTO ${quote(tableName)} (${names.join(', ')}) VALUES (${places.join(', ')})`, Object.values(data))
  }

  /** Answers how many rows changed. */
  update({ tableName, where, data }: UpdateCall) {
    const filter = this.filter(tableName, where)
    const settings = Object.keys(data).map((name) => `${this.column(tableName, name)} = ?`)
    // The question marks of SET stand before those of WHERE, so the values must come in that order
    // too.
    this.run(`UPDATE ${quote(tableName)} SET ${settings.join(', ')}${filter.sql}`, [
      ...Object.values(data),
      ...filter.values,
    ])
    return this.database.changes()
  }

  /** Answers how many rows went. */
  remove({ tableName, where }: RemoveCall) {
    const filter = this.filter(tableName, where)
    this.run(`DELETE FROM ${quote(tableName)}${filter.sql}`, filter.values)
    return this.database.changes()
  }

  batchInsert({ items }: BatchInsertCall) {
    this.database.savepoint(() => {
      for (const item of items) this.insert(item)
    })
  }

  /** To be called when the tables may have changed. */
  forgetColumns() {
    this.columns.clear()
  }

  private change(sql: string) {
    this.database.exec(sql)
    this.forgetColumns()
  }

  private column(table: string, name: string) {
    const columns =
      this.columns.get(table) ??
      (this.database.selectValues('SELECT name FROM pragma_table_info(?)', [table]) as string[])
    if (!columns.length) throw new Error(`no such table: ${table}`)
    // Reached only for a table that exists, so an unknown one is looked up afresh the next time.
    this.columns.set(table, columns)
    if (!columns.includes(name)) throw new Error(`table ${table} has no column named ${name}`)
    return quote(name)
  }

  private filter(table: string, where: DBWhereCondition[]) {
    const conditions = where.map(({ key, op }) => `${this.column(table, key)} ${pick(CONDITIONS, op)}`)
    // With `a` = 1 and `b` IS NOT NULL this gives WHERE "a" = ? AND "b" IS NOT NULL and the values
    // [1]; a value sent along with IS NOT NULL is dropped, as no question mark would take it.
    return {
      sql: conditions.length ? ` WHERE ${conditions.join(' AND ')}` : '',
      values: where.filter(({ op }) => CONDITIONS[op].includes('?')).map(({ value }) => value),
    }
  }

  /** The statements of a running app are few and come again and again, so each is prepared once. */
  private run(sql: string, values: unknown[]): Row[] {
    const statement = this.statements.get(sql) ?? this.database.prepare(sql)
    this.statements.set(sql, statement)
    try {
      // `bind` throws on a statement without parameters, such as a DELETE without conditions.
      if (values.length) statement.bind(values.map(bindable))
      const rows: SqlValue[][] = []
      while (statement.step()) rows.push(statement.get([]) as SqlValue[])
      const names = rows.length ? statement.getColumnNames() : []
      return rows.map((values) => toRow(names, values))
    } finally {
      // The statement stays in the cache, so even after a failure it must be reset before it is
      // bound again; a throw from here would hide the first error.
      statement.resetNoThrow()
    }
  }
}
