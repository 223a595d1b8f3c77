import { watch } from 'vue'
import { createPageStack, type PageStack, type StackOptions } from './stack.ts'

export { Channel } from './channel.ts'
export { onPageBack, onPageHide, onPageShow, onPageSignal, usePage } from './hooks.ts'
export type { PageStack } from './stack.ts'
export type { OpenFailure, OpenResult, Page, PageEntry, PageQuery } from './types.ts'

let stack: PageStack

/** Called once, before the app is mounted. */
export async function startPages(options: StackOptions): Promise<PageStack> {
  stack = createPageStack(options)
  await stack.start()
  watch(
    () => stack.top.value?.title,
    (title) => {
      document.title = title || 'Vexlo工具箱'
    },
    { immediate: true },
  )
  return stack
}

/** The page in front, as far as the app has started. */
export const currentPage = () => stack?.top.value

/** "/pages/a/b?x=1" on top of the stack; `on` answers the events that the new page sends its opener. */
export const openPage = (url: string, on?: Record<string, (data: never) => void>) => stack.open(url, on)

export const replacePage = (url: string) => stack.replace(url)

export const back = (steps = 1) => stack.back(steps)

/** Back as the user's own wish: a page with unsaved work may stay. */
export const leavePage = () => stack.leave()

export const switchTab = (url: string) => stack.switchTab(url)

/** Closes every page, the tabs too, and starts again on this one. */
export const relaunch = (url: string) => stack.relaunch(url)

/** For what covers the page in front (a dialog, a sheet): `keeps` answers a back press; call the result when done. */
export const holdBack = (keeps: () => boolean): (() => void) => {
  const page = currentPage()
  return page ? stack.holdBack(page, keeps) : () => {}
}
