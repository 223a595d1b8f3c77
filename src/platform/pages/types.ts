import type { Component } from 'vue'
import type { Channel } from './channel.ts'

/** A navigation bar that the platform draws above the page. */
export interface PlatformBar {
  color?: string
  /** false: the page answers the buttons itself (`onPageSignal('bar-button')`). */
  backButton?: boolean
  left?: string
  right?: string
}

export interface PageEntry {
  /** Without a leading "/". */
  path: string
  title: string
  /** Place in the tab bar. */
  tab?: number
  /** Given when the platform draws the navigation bar; all other pages draw their own. */
  bar?: PlatformBar
  /** false: the page stands still and scrolls inside. */
  scrolls?: boolean
  /** Bounces when scrolled past its end. */
  bounces?: boolean
  orientation?: 'landscape'
}

export type PageQuery = Readonly<Record<string, string>>

/** One page that is open; the same entry can be open several times. */
export interface Page {
  readonly id: number
  /** Path and query, without a leading "/". */
  readonly url: string
  readonly entry: PageEntry
  readonly query: PageQuery
  /** Between this page and the one that opened it. */
  readonly opener: Channel
  /** What the platform tells the page: bar buttons, the network's return. */
  readonly signals: Channel
  /** Asked in turn, last one first, before the page is left; true keeps the page. */
  readonly backHandlers: Set<() => boolean>
  title: string
  view: Component | null
  failed: boolean
  /** Just pushed and still sliding in. */
  entering: boolean
}

export type OpenFailure = 'unknown' | 'unbuilt' | 'failed'

export type OpenResult = { ok: true; channel: Channel } | { ok: false; reason: OpenFailure }
