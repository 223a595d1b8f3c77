import { LunarConverter, type LunarDate } from './converter.ts'

export { LunarConverter, type LunarDate } from './converter.ts'

export interface LunarDayInfo
  extends Pick<LunarDate, 'lYear' | 'lMonth' | 'lDay' | 'nWeek' | 'ncWeek' | 'isTerm' | 'Term' | 'isLeap' | 'astro'> {
  /** "YYYY-MM-DD". */
  fullDate: string
  year: number
  month: number
  date: number
  /** Sunday 1 to Saturday 7. */
  day: number
  /** What a calendar cell shows under the day's number. */
  lunar: string
  is_today: boolean
  /** A day of a neighbouring month in the grid of a month. */
  disabled: boolean
  data: LunarDate
  lMonthCn: string
  lDayCn: string
  lunarDate: string
  festival?: string
  lunarFestival?: string
  Animal: string
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Year, month and day of "2024-5-3 10:30"; an empty text means now. */
function readDay(text: string): Date {
  if (!text) return new Date()
  const [year, month, day] = text
    .split(' ')[0]
    .split('-')
    .map((part) => Number.parseInt(part, 10))
  const date = new Date(year, month - 1, day)
  if (Number.isNaN(date.getTime())) throw new Error(`not a date: ${text}`)
  return date
}

/** Days as calendars show them: with their Chinese date, solar term and festivals, and in weeks of a month. */
export class LunarCalendar {
  readonly lunar = new LunarConverter()

  /** Throws for a text that is no date. */
  getDate(text = '', offset = 0, unit = 'day'): LunarDayInfo {
    const date = readDay(text)
    if (unit === 'day') date.setDate(date.getDate() + offset)
    if (unit === 'month') date.setMonth(date.getMonth() + offset)
    if (unit === 'year') date.setFullYear(date.getFullYear() + offset)
    return this.describe(date.getFullYear(), date.getMonth() + 1, date.getDate())
  }

  getDateInfo(text = ''): LunarDayInfo {
    return this.getDate(text)
  }

  /** The month that holds the date as six weeks from Monday on, filled up with days of its neighbours. */
  getWeeks(text = ''): LunarDayInfo[][] {
    const { year, month } = this.getDate(text)
    const leading = new Date(year, month - 1, 0).getDay()
    const days = Array.from({ length: 42 }, (_, index) => {
      const info = this.getDate(`${year}-${month}-1`, index - leading)
      return { ...info, disabled: info.month !== month }
    })
    return Array.from({ length: 6 }, (_, week) => days.slice(week * 7, week * 7 + 7))
  }

  getlunar(year: number, month: number, day: number): LunarDate {
    return this.lunar.solar2lunar(year, month, day)
  }

  isCurrentMonth(year: number, month: number): boolean {
    const now = new Date()
    return now.getFullYear() === year && now.getMonth() + 1 === month
  }

  formatYearMonth(year: number, month: number): string {
    return `${year}/${twoDigits(month)}`
  }

  formatDate(year: number, month: number, day: number): string {
    return `${year}-${twoDigits(month)}-${twoDigits(day)}`
  }

  private describe(year: number, month: number, date: number): LunarDayInfo {
    const data = this.getlunar(year, month, date)
    const { lYear, lMonth, lDay, nWeek, ncWeek, isTerm, Term, isLeap, astro } = data
    const lMonthCn = this.lunar.toChinaMonth(lMonth, isLeap)
    const lDayCn = this.lunar.toChinaDay(lDay)
    return {
      fullDate: this.formatDate(year, month, date),
      year,
      month,
      date,
      day: (nWeek % 7) + 1,
      lunar: data.IDayCn,
      is_today: data.isToday,
      disabled: false,
      data,
      lYear,
      lMonth,
      lDay,
      lMonthCn,
      lDayCn,
      lunarDate: lMonthCn + lDayCn,
      ...this.lunar.festivals(month, date, { lunarY: lYear, lunarM: lMonth, lunarD: lDay, isLeap }),
      nWeek,
      ncWeek,
      isTerm,
      Term,
      isLeap,
      Animal: this.lunar.getAnimal(lYear),
      astro,
    }
  }
}
