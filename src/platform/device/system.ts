import { shallowRef } from 'vue'
import type { Page } from '../pages/index.ts'
import { settings } from '../settings.ts'
import { type PhoneInfo, phoneShell } from './shell.ts'

/** Raised with every release; the first as in package.json. */
const VERSION = { appVersion: '2.2.1', appVersionCode: 221 }

const SYSTEMS = [
  { osName: 'android', mark: /Android ?([\d.]*)/ },
  { osName: 'ios', mark: /(?:iPhone|iPad).* OS ([\d_]+)/ },
  { osName: 'windows', mark: /Windows NT ([\d.]+)/ },
  { osName: 'macos', mark: /Mac OS X ([\d_.]+)/ },
  { osName: 'linux', mark: /Linux()/ },
]

/** What a browser's own name tells; brand and model it keeps to itself. */
function browserInfo(): PhoneInfo {
  for (const { osName, mark } of SYSTEMS) {
    const found = mark.exec(navigator.userAgent)
    if (found) return { osName, osVersion: found[1].replaceAll('_', '.'), brand: '', model: '' }
  }
  return { osName: '', osVersion: '', brand: '', model: '' }
}

export const systemInfo = () => ({
  ...(phoneShell()?.info ?? browserInfo()),
  platform: settings.PLATFORM,
  ...VERSION,
})

const TAB_BAR_HEIGHT = 50

const measured = shallowRef({ width: 0, height: 0, top: 0, bottom: 0 })
let measuring = false

/** Lies over the whole window, unseen, and changes its size with the browser's bars, the keyboard and a turn. */
function startMeasuring() {
  measuring = true
  const element = document.createElement('div')
  element.style.cssText =
    'position: fixed; inset: 0; padding: var(--safe-top) 0 var(--safe-bottom); visibility: hidden; pointer-events: none'
  const measure = () => {
    const { paddingTop, paddingBottom } = getComputedStyle(element)
    measured.value = {
      width: element.offsetWidth,
      height: element.offsetHeight,
      top: Number.parseFloat(paddingTop) || 0,
      bottom: Number.parseFloat(paddingBottom) || 0,
    }
  }
  document.body.append(element)
  measure()
  new ResizeObserver(measure).observe(element)
}

/**
 * In px. With a page (`usePage()`) the height is what that page has: less on a tab page, which stands above the tab bar.
 * Inside a `computed` or a template the values follow every change.
 */
export function windowMetrics(page?: Page) {
  if (!measuring) startMeasuring()
  const { width, height, top, bottom } = measured.value
  const isTab = page?.entry.tab !== undefined
  return { width, height: isTab ? height - TAB_BAR_HEIGHT - bottom : height, statusBarHeight: top }
}
