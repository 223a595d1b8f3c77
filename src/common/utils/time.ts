export type Moment = Date | number | string

/** Reads seconds (10 digits), milliseconds, "YYYY-MM-DD[ HH:mm[:ss]]" in local time and ISO texts. */
export function readMoment(value: Moment): Date | null {
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? null : value
  const text = String(value).trim()
  const isNumber = typeof value === 'number' || /^\d+$/.test(text)
  if (!isNumber && !/^\d{4}[-/]\d{1,2}[-/]\d{1,2}($|[ T])/.test(text)) return null
  const moment = isNumber
    ? new Date(Number(text) * (/^\d{10}$/.test(text) ? 1000 : 1))
    : new Date(text.includes('T') ? text : text.replace(/^(\d+)-(\d+)-/, '$1/$2/'))
  return Number.isNaN(moment.getTime()) ? null : moment
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Fills the first run of each letter: y year, m month, d day, h hour, M minute, s second; "" when unreadable. */
export function timeFormat(value?: Moment | null, pattern = 'yyyy-mm-dd'): string {
  const moment = readMoment(value || new Date())
  if (!moment) return ''
  const year = String(moment.getFullYear())
  return pattern
    .replace(/y+/, (run) => (run.length === 2 ? year.slice(-2) : year))
    .replace(/m+/, twoDigits(moment.getMonth() + 1))
    .replace(/d+/, twoDigits(moment.getDate()))
    .replace(/h+/, twoDigits(moment.getHours()))
    .replace(/M+/, twoDigits(moment.getMinutes()))
    .replace(/s+/, twoDigits(moment.getSeconds()))
}

/** "YYYY-MM-DD" in local time: the form in which records keep their day. */
export const localDate = (day = new Date()) => timeFormat(day)

/** "2026-01" and -1 make "2025-12". */
export function addMonths(month: string, count: number): string {
  const [year, number] = month.split('-').map(Number)
  return localDate(new Date(year, number - 1 + count)).slice(0, 7)
}

/** The moment as records are stamped with it. */
export const nowSeconds = () => Math.floor(Date.now() / 1000)

/** Today without leading zeros: "2026-3-5". */
export function getTodayDateString(): string {
  const today = new Date()
  return `${today.getFullYear()}-${today.getMonth() + 1}-${today.getDate()}`
}
