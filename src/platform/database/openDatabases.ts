import type { Place } from './places/place.ts'
import { Tables } from './tables.ts'

/** The databases in use: opened when first asked for, closed together when another window needs them. */
export class OpenDatabases {
  private tables = new Map<string, Tables>()
  private entered = false

  constructor(
    private place: Place,
    private asked: () => void,
  ) {}

  async names() {
    await this.enter()
    return this.place.names()
  }

  async get(name: string) {
    await this.enter()
    const tables = this.tables.get(name) ?? new Tables(await this.place.open(name))
    this.tables.set(name, tables)
    return tables
  }

  async settle() {
    try {
      await this.place.settle()
    } catch (error) {
      // What is open holds changes that are not kept: the next call reads what is.
      this.leave()
      throw error
    }
  }

  leave() {
    if (!this.entered) return
    for (const { database } of this.tables.values()) database.close()
    this.tables.clear()
    this.entered = false
    this.place.leave()
  }

  private async enter() {
    if (!this.entered) await this.place.enter(this.asked)
    this.entered = true
  }
}
