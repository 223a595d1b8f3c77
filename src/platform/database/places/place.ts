import type { Database } from '@sqlite.org/sqlite-wasm'

/** Where databases are kept. They may be used between `enter` and `leave` only. */
export interface Place {
  /** `asked` is called when another window waits for its turn. */
  enter(asked: () => void): Promise<void>
  /** Comes after every database has been closed. */
  leave(): void
  names(): Promise<string[]>
  open(name: string): Promise<Database>
  /** Settles when all that was written is kept. */
  settle(): Promise<void>
}
