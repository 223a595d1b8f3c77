import { type Moment, readMoment, timeFormat } from '@/common/utils/time'

const MINUTE = 60
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** How long ago a moment was, from the fifth day on its date; "" for what is no moment. */
export function relativeTime(value: Moment, now = Date.now()): string {
  const moment = readMoment(value)
  if (!moment) return ''
  const seconds = (now - moment.getTime()) / 1000
  if (seconds < 30) return '刚刚'
  if (seconds < HOUR) return `${Math.ceil(seconds / MINUTE)}分钟前`
  if (seconds < DAY) return `${Math.ceil(seconds / HOUR)}小时前`
  if (seconds < 4 * DAY) return `${Math.floor(seconds / DAY)}天前`
  return timeFormat(moment)
}
