import { type Component, computed, markRaw, shallowReactive, shallowRef } from 'vue'
import { Channel } from './channel.ts'
import type { OpenFailure, OpenResult, Page, PageEntry } from './types.ts'
import { pathOf, queryOf, trimUrl } from './url.ts'

export type PageLoader = () => Promise<{ default: Component }>

export interface StackOptions {
  entries: PageEntry[]
  /** By path; an entry without one is not built yet. */
  loaders: Record<string, PageLoader>
  /** Told whenever a page that was asked for cannot be shown. */
  onFailure: (reason: OpenFailure, url: string) => void
}

/** What each entry of the browser's history carries, so that a reload finds the stack again. */
interface HistoryState {
  position: number
  urls: string[]
  /** An entry above the first page that only catches the back button. */
  guard?: true
}

/** The browser forgets old entries of a long history: a move to one of them never reports back. */
const LONGEST_MOVE = 1000

/** `history.go` counts the pages that a frame went through as well; the newer interface only knows the app's own. */
function travel(steps: number) {
  const navigation = (globalThis as { navigation?: Navigation }).navigation
  const entry = navigation?.entries()[(navigation.currentEntry?.index ?? 0) + steps]
  if (entry) navigation?.traverseTo(entry.key)
  else history.go(steps)
}

export function createPageStack({ entries, loaders, onFailure }: StackOptions) {
  const entryOf = new Map(entries.map((entry) => [entry.path, entry]))
  const home = entries[0].path
  const stack = shallowRef<Page[]>([])
  const tabPages = shallowReactive(new Map<string, Page>())
  const top = computed<Page | undefined>(() => stack.value.at(-1))
  /** In the order of their making: a page whose element moved would lose its frames. */
  const alive = computed(() => [...new Set([...tabPages.values(), ...stack.value])].sort((a, b) => a.id - b.id))

  let lastId = 0
  /** Place of the page in front in the browser's history, counted from the app's first entry. */
  let position = 0
  let guarded = false
  /** The page whose handlers let the user leave the app: no guard catches its next back press. */
  let released: Page | undefined
  let arrived: (() => void) | null = null
  let queue: Promise<unknown> = Promise.resolve()

  const isTab = (url: string) => entryOf.get(pathOf(url))?.tab !== undefined

  /** Moves in the history end later than they are asked for, so all operations wait in one line. */
  function inTurn<T>(job: () => Promise<T>): Promise<T> {
    const run = queue.then(job).finally(settleGuard)
    queue = run.catch(() => {})
    return run
  }

  function whyNot(url: string): OpenFailure | null {
    if (!entryOf.has(pathOf(url))) return 'unknown'
    return loaders[pathOf(url)] ? null : 'unbuilt'
  }

  function make(url: string): Page {
    const entry = entryOf.get(pathOf(url))
    if (!entry) throw new Error(`no page ${url}`)
    const page: Page = shallowReactive({
      id: ++lastId,
      url: trimUrl(url),
      entry: markRaw(entry),
      query: markRaw(queryOf(url)),
      opener: markRaw(new Channel()),
      signals: markRaw(new Channel()),
      backHandlers: markRaw(new Set<() => boolean>()),
      title: entry.title,
      view: null,
      failed: false,
      entering: false,
    })
    return page
  }

  function show(pages: Page[]) {
    for (const page of pages) if (page.entry.tab !== undefined) tabPages.set(page.entry.path, page)
    stack.value = pages
  }

  async function load(page: Page): Promise<boolean> {
    if (page.view) return true
    try {
      page.view = markRaw((await loaders[page.entry.path]()).default)
      page.failed = false
    } catch (error) {
      console.warn('[Pages] cannot load', page.entry.path, error)
      page.failed = true
    }
    return !page.failed
  }

  const write = (how: 'pushState' | 'replaceState') => {
    const state: HistoryState = { position, urls: stack.value.map((page) => page.url) }
    history[how](state, '', `#/${top.value?.url}`)
  }

  const move = (steps: number) =>
    steps === 0
      ? Promise.resolve()
      : new Promise<void>((done) => {
          const timer = setTimeout(() => arrived?.(), LONGEST_MOVE)
          arrived = () => {
            clearTimeout(timer)
            arrived = null
            done()
          }
          travel(steps)
        })

  async function dropGuard() {
    if (!guarded) return
    guarded = false
    await move(-1)
  }

  /** Below the first page lies another site: without an entry of its own a back press could not be caught there. */
  async function settleGuard() {
    const page = top.value
    const wanted = position === 0 && !!page?.backHandlers.size && page !== released
    if (wanted === guarded) return
    if (!wanted) return dropGuard()
    guarded = true
    const state: HistoryState = { position: 0, urls: [page.url], guard: true }
    history.pushState(state, '')
  }

  const staysOpen = (page: Page) => [...page.backHandlers].reverse().some((keeps) => keeps())

  async function startOver(url: string, keepTabs: boolean): Promise<OpenResult> {
    const page = (keepTabs && tabPages.get(pathOf(url))) || make(url)
    if (!(await load(page))) return refuse('failed', url)
    await dropGuard()
    await move(-position)
    position = 0
    if (!keepTabs) tabPages.clear()
    show([page])
    write('replaceState')
    return { ok: true, channel: page.opener }
  }

  function refuse(reason: OpenFailure, url: string): OpenResult {
    onFailure(reason, url)
    return { ok: false, reason }
  }

  /** The address was typed or followed by the browser itself: one page more. */
  async function followAddress(url: string) {
    const reason = whyNot(url)
    if (reason) {
      onFailure(reason, url)
      if (stack.value.length) await move(-1)
      else await startOver(home, true)
      return
    }
    const page = tabPages.get(pathOf(url)) ?? make(url)
    if (stack.value.length) position++
    show([...stack.value, page])
    write('replaceState')
    if (isTab(url)) await startOver(url, true)
    else await load(page)
  }

  /** The browser moved by itself, or the app starts: the history says what is open. */
  async function followHistory() {
    const state = history.state as HistoryState | null
    if (!state?.urls) return followAddress(trimUrl(location.href.split('#')[1] ?? '') || home)
    const page = top.value
    if (guarded && !state.guard && page) {
      guarded = false
      if (staysOpen(page)) return
      released = page
      return history.back()
    }
    if (state.guard && !guarded) await move(-1)
    const steps = state.position - position
    if (page && steps < 0 && staysOpen(page)) return move(-steps)

    const urls = state.urls.filter((url) => !whyNot(url))
    const moved = steps + stack.value.length - urls.length
    position = state.position
    if (!urls.length) return void (await startOver(home, true))
    const open = (url: string, index: number) => {
      const old = stack.value[index + moved]
      return old?.url === url ? old : (tabPages.get(pathOf(url)) ?? make(url))
    }
    show(urls.map(open))
    if (top.value) await load(top.value)
  }

  const opening = new Map<string, Promise<OpenResult>>()

  return {
    stack,
    alive,
    top,

    start() {
      addEventListener('popstate', () => (arrived ? arrived() : void inTurn(followHistory)))
      return inTurn(followHistory)
    },

    /** A second tap while the same address opens adds no second page. */
    open(url: string, on: Record<string, (data: never) => void> = {}): Promise<OpenResult> {
      const running = opening.get(url)
      if (running) return running
      const run = inTurn(async (): Promise<OpenResult> => {
        const reason = whyNot(url)
        if (reason) return refuse(reason, url)
        if (isTab(url)) return startOver(url, true)
        const page = make(url)
        for (const name in on) page.opener.on(name, on[name])
        if (!(await load(page))) return refuse('failed', url)
        await dropGuard()
        page.entering = true
        position++
        show([...stack.value, page])
        write('pushState')
        return { ok: true, channel: page.opener }
      }).finally(() => opening.delete(url))
      opening.set(url, run)
      return run
    },

    replace: (url: string) =>
      inTurn(async (): Promise<OpenResult> => {
        const reason = whyNot(url)
        if (reason) return refuse(reason, url)
        if (isTab(url)) return startOver(url, true)
        const page = make(url)
        if (!(await load(page))) return refuse('failed', url)
        await dropGuard()
        show([...stack.value.slice(0, -1), page])
        write('replaceState')
        return { ok: true, channel: page.opener }
      }),

    /** Answers false on a tab page: nothing of the app lies below it. */
    back: (steps = 1) =>
      inTurn(async () => {
        if (stack.value.length === 1 && top.value?.entry.tab === undefined) return (await startOver(home, true)).ok
        const count = Math.min(steps, stack.value.length - 1)
        if (count < 1) return false
        await move(-count)
        position -= count
        show(stack.value.slice(0, -count))
        if (top.value) await load(top.value)
        return true
      }),

    switchTab: (url: string) =>
      inTurn(async () => {
        const reason = whyNot(url)
        return reason ? refuse(reason, url) : startOver(url, true)
      }),

    relaunch: (url: string) =>
      inTurn(async () => {
        const reason = whyNot(url)
        return reason ? refuse(reason, url) : startOver(url, false)
      }),

    retry: (page: Page) => load(page),

    /** `keeps` answers true when it has dealt with the back press and the page shall stay. */
    holdBack(page: Page, keeps: () => boolean): () => void {
      page.backHandlers.add(keeps)
      if (released === page) released = undefined
      void inTurn(settleGuard)
      return () => {
        page.backHandlers.delete(keeps)
        void inTurn(settleGuard)
      }
    },

    /** What a back button does: the page may keep itself open. */
    async leave() {
      if (top.value && staysOpen(top.value)) return false
      return this.back()
    },
  }
}

export type PageStack = ReturnType<typeof createPageStack>
