type Listener = (data?: unknown) => void

/** Events between two sides; what nobody listens to yet waits for its first listener. */
export class Channel {
  private listeners = new Map<string, Set<Listener>>()
  private waiting = new Map<string, unknown[]>()

  on<T = unknown>(name: string, listener: (data: T) => void): () => void {
    const own = listener as Listener
    const all = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, all.add(own))
    const missed = this.waiting.get(name) ?? []
    this.waiting.delete(name)
    for (const data of missed) own(data)
    return () => all.delete(own)
  }

  emit(name: string, data?: unknown): void {
    const all = this.listeners.get(name)
    if (all?.size) for (const listener of [...all]) listener(data)
    else this.waiting.set(name, [...(this.waiting.get(name) ?? []), data])
  }

  /** Tells only those who listen right now; answers whether anybody did. */
  signal(name: string, data?: unknown): boolean {
    const all = [...(this.listeners.get(name) ?? [])]
    for (const listener of all) listener(data)
    return all.length > 0
  }
}
