/** What a wheel offers; one with `children` leads to another wheel. */
export interface Choice<Value extends string | number = string | number> {
  text: string
  value: Value
  children?: Choice<Value>[]
}

export type DateKind = 'date' | 'month' | 'time' | 'datetime'

const YEAR = { sign: '年', first: 1900, last: 2100 }
const MONTH = { sign: '月', first: 1, last: 12 }
const DAY = { sign: '日', first: 1, last: 31 }
const HOUR = { sign: '时', first: 0, last: 23 }
const MINUTE = { sign: '分', first: 0, last: 59 }

/**
 * Largest unit first, so that a wheel's index is also the place of its number in what `readDate`
 * returns.
 */
const UNITS = {
  month: [YEAR, MONTH],
  date: [YEAR, MONTH, DAY],
  time: [HOUR, MINUTE],
  datetime: [YEAR, MONTH, DAY, HOUR, MINUTE],
}

/** The numbers in "2024-05-03 08:30" and its parts. */
export const readDate = (text = '') => (text.match(/\d+/g) ?? []).map(Number)

export function writeDate(kind: DateKind, numbers: number[]): string {
  const texts = numbers.map((number) => String(number).padStart(2, '0'))
  // `splice` also removes the time from `texts`: five numbers leave three for the date, a "time"
  // leaves none, and the empty half is dropped below.
  const time = texts.splice(kind === 'time' ? 0 : 3)
  return [texts.join('-'), time.join(':')].filter(Boolean).join(' ')
}

export function readNow(kind: DateKind): number[] {
  const now = new Date()
  const numbers = [now.getFullYear(), now.getMonth() + 1, now.getDate(), now.getHours(), now.getMinutes()]
  return kind === 'time' ? numbers.slice(3) : numbers
}

const isBefore = (date: number[], other: number[]) => {
  // Where one date is the beginning of the other, or a limit is empty, the comparison meets
  // undefined and gives false, so a missing limit excludes nothing.
  const place = date.findIndex((number, index) => number !== other[index])
  return date[place] < other[place]
}

/** The wheels for a date, and the date nearest to the `wanted` one that they can show. */
export function dateWheels(kind: DateKind, wanted: number[], min: number[], max: number[]) {
  // Limiting each wheel by itself is not enough: with a minimum of 2020-05-10, 2019-12-31 would
  // become 2020-12-31.
  const nearest = isBefore(wanted, min) ? min : isBefore(max, wanted) ? max : wanted
  const value: number[] = []
  const columns = UNITS[kind].map((unit, index): Choice<number>[] => {
    // A limit binds a wheel only while all larger units equal the limit's. With a minimum of
    // 2020-05-10, days start at 10 in May 2020 but at 1 in June.
    const isAt = (limit: number[]) => value.every((number, place) => number === limit[place])
    // Day 0 of the following month is the last of this one: 2024 and 2 give 29.
    const lastOfUnit = unit === DAY ? new Date(value[0], value[1], 0).getDate() : unit.last
    const first = (isAt(min) && min[index]) || unit.first
    // Never below `first`, so a maximum under the minimum still leaves one choice.
    const last = Math.max(first, isAt(max) ? (max[index] ?? lastOfUnit) : lastOfUnit)
    // The next wheel's range depends on this number, so it is stored before that wheel is built.
    value.push(Math.min(last, Math.max(first, nearest[index] ?? first)))
    return Array.from({ length: last - first + 1 }, (_, offset) => ({
      text: `${first + offset}${unit.sign}`,
      value: first + offset,
    }))
  })
  return { columns, value }
}
