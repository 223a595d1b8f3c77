const NAMES = ['values', 'secrets', 'keys', 'files', 'temporary', 'folders'] as const

type ShelfName = (typeof NAMES)[number]

/** Things under their names in the browser's own database; every method rejects when the browser refuses. */
export interface Shelf<T> {
  all(): Promise<Map<string, T>>
  get(name: string): Promise<T | undefined>
  put(name: string, thing: T): Promise<void>
  /** Refused when the name is taken, be it by another window. */
  add(name: string, thing: T): Promise<void>
  remove(name: string): Promise<void>
  clear(): Promise<void>
}

let connection: Promise<IDBDatabase> | undefined

function connect(): Promise<IDBDatabase> {
  const forget = () => {
    connection = undefined
  }
  connection ??= new Promise((opened, refused) => {
    const request = indexedDB.open('vexlo', 1)
    request.onupgradeneeded = () => {
      for (const name of NAMES) request.result.createObjectStore(name)
    }
    request.onerror = () => {
      forget()
      refused(request.error)
    }
    request.onsuccess = () => {
      const database = request.result
      // Phones cut the connection of an app that was long in the background.
      database.onclose = forget
      // A newer release of the app waits in another window to change the shelves.
      database.onversionchange = () => {
        database.close()
        forget()
      }
      opened(database)
    }
  })
  return connection
}

function inBrowser<T>(shelf: ShelfName): Shelf<T> {
  async function run<R>(mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest<R>): Promise<R> {
    const database = await connect()
    return new Promise((done, refused) => {
      const transaction = database.transaction(shelf, mode)
      const request = ask(transaction.objectStore(shelf))
      transaction.oncomplete = () => done(request.result)
      // A full disk shows only here, after the request itself went well.
      transaction.onabort = () => refused(transaction.error)
    })
  }
  return {
    async all() {
      let names: IDBRequest<IDBValidKey[]> | undefined
      const things = await run('readonly', (store) => {
        names = store.getAllKeys()
        return store.getAll()
      })
      return new Map(names?.result.map((name, index) => [String(name), things[index]]))
    },
    get: (name) => run('readonly', (store) => store.get(name)),
    put: async (name, thing) => void (await run('readwrite', (store) => store.put(thing, name))),
    add: async (name, thing) => void (await run('readwrite', (store) => store.add(thing, name))),
    remove: (name) => run('readwrite', (store) => store.delete(name)),
    clear: () => run('readwrite', (store) => store.clear()),
  }
}

function inMemory<T>(): Shelf<T> {
  const things = new Map<string, T>()
  return {
    all: async () => new Map(things),
    get: async (name) => things.get(name),
    put: async (name, thing) => void things.set(name, thing),
    async add(name, thing) {
      if (things.has(name)) throw new Error(`${name} is taken`)
      things.set(name, thing)
    },
    remove: async (name) => void things.delete(name),
    clear: async () => things.clear(),
  }
}

const hasDatabase =
  typeof indexedDB !== 'undefined' &&
  connect().then(
    () => true,
    () => false,
  )

/** Some private windows, and Node, have no database: things then last as long as the window. */
export const openShelf = async <T>(name: ShelfName): Promise<Shelf<T>> =>
  (await hasDatabase) ? inBrowser(name) : inMemory()
