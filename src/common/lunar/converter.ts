import {
  LUNAR_DAY_TENS,
  LUNAR_DAY_UNITS,
  LUNAR_FESTIVALS,
  LUNAR_MONTH_NAMES,
  SOLAR_FESTIVALS,
  SOLAR_TERM_NAMES,
  ZODIAC_ANIMALS,
} from './names.ts'
import { LUNAR_YEAR_TABLE, SOLAR_TERM_TABLE } from './tables.ts'

const FIRST_YEAR = 1900
const LAST_YEAR = 2100
const WEEKDAYS = '日一二三四五六'
const STAR_SIGNS = '魔羯水瓶双鱼白羊金牛双子巨蟹狮子处女天秤天蝎射手魔羯'
/** The day of each month on which the next star sign begins. */
const STAR_SIGN_STARTS = [20, 19, 21, 21, 21, 22, 23, 23, 23, 23, 22, 22]

export interface LunarDate {
  lYear: number
  /** A leap month carries the number of the month that it follows. */
  lMonth: number
  lDay: number
  IMonthCn: string
  /** What a calendar cell shows: the term, else a festival, else the month's name on its first day, else the day's. */
  IDayCn: string
  cYear: number
  cMonth: number
  cDay: number
  isToday: boolean
  isLeap: boolean
  isTerm: boolean
  Term: string | null
  /** Monday 1 to Sunday 7. */
  nWeek: number
  ncWeek: string
  astro: string
}

/** Days since 1970 of a date whose month or day may lie outside its range. */
const dayNumber = (year: number, month: number, day: number) => Date.UTC(year, month - 1, day) / 86_400_000

const FIRST_DAY = dayNumber(1900, 1, 31)

/** Reckons with the Chinese calendar from 31 January 1900 to the end of the lunar year 2100. */
export class LunarConverter {
  private lunarMonthDaysMap = new Map<number, number[]>()
  private lunarYearDaysMap = new Map<number, number>()

  /** The number of the month that a leap month follows, 0 in a year without one. */
  leapMonth(year: number): number {
    return (LUNAR_YEAR_TABLE[year - FIRST_YEAR] ?? 0) & 0xf
  }

  leapDays(year: number): number {
    if (!this.leapMonth(year)) return 0
    return LUNAR_YEAR_TABLE[year - FIRST_YEAR] & 0x10000 ? 30 : 29
  }

  /** The lengths of a year's months, the leap month right after the one it follows. */
  lunarMonthDays(year: number): number[] {
    const known = this.lunarMonthDaysMap.get(year)
    if (known) return known
    const bits = LUNAR_YEAR_TABLE[year - FIRST_YEAR] ?? 0
    const days = Array.from({ length: 12 }, (_, index): number => (bits & (0x8000 >> index) ? 30 : 29))
    if (this.leapMonth(year)) days.splice(this.leapMonth(year), 0, this.leapDays(year))
    this.lunarMonthDaysMap.set(year, days)
    return days
  }

  lunarYearDays(year: number): number {
    const known = this.lunarYearDaysMap.get(year)
    if (known) return known
    const total = this.lunarMonthDays(year).reduce((sum, days) => sum + days)
    this.lunarYearDaysMap.set(year, total)
    return total
  }

  toChinaMonth(month: number, leap = false): string {
    return month ? (leap ? '闰' : '') + LUNAR_MONTH_NAMES[month] + LUNAR_MONTH_NAMES[0] : ''
  }

  toChinaDay(day: number): string {
    const round: Record<number, string> = { 0: '', 10: '初十', 20: '二十', 30: '三十' }
    return round[day] ?? LUNAR_DAY_TENS[Math.floor(day / 10)] + LUNAR_DAY_UNITS[day % 10]
  }

  /** The day of the month on which a year's n-th solar term (1 to 24) falls, -1 where that isn't known. */
  getTerm(year: number, n: number): number {
    const text = SOLAR_TERM_TABLE[year - FIRST_YEAR]
    if (!text || n < 1 || n > 24) return -1
    const group = Math.floor((n - 1) / 4) * 5
    const days = String(Number.parseInt(text.slice(group, group + 5), 16))
    const [from, to] = [
      [0, 1],
      [1, 3],
      [3, 4],
      [4, 6],
    ][(n - 1) % 4]
    return Number(days.slice(from, to))
  }

  getAnimal(year: number): string {
    return ZODIAC_ANIMALS[(((year - 4) % 12) + 12) % 12]
  }

  toAstro(month: number, day: number): string {
    const sign = day >= STAR_SIGN_STARTS[month - 1] ? month : month - 1
    return `${STAR_SIGNS.slice(sign * 2, sign * 2 + 2)}座`
  }

  /** Where a date lies in the Chinese calendar; month and day are 0 outside the years that the tables know. */
  solar_date(year: number, month: number, day: number) {
    let days = dayNumber(year, month, day) - FIRST_DAY
    let lunarY = FIRST_YEAR
    while (lunarY <= LAST_YEAR && days >= this.lunarYearDays(lunarY)) days -= this.lunarYearDays(lunarY++)
    if (days < 0 || lunarY > LAST_YEAR) return { lunarY: year, lunarM: 0, lunarD: 0, isLeap: false }

    const lengths = this.lunarMonthDays(lunarY)
    let position = 0
    while (days >= lengths[position]) days -= lengths[position++]
    const leap = this.leapMonth(lunarY)
    const isLeap = leap > 0 && position === leap
    return { lunarY, lunarM: leap && position >= leap ? position : position + 1, lunarD: days + 1, isLeap }
  }

  /** The titles of the festivals on a day given in both calendars. */
  festivals(month: number, day: number, { lunarY, lunarM, lunarD }: ReturnType<LunarConverter['solar_date']>) {
    const isLastDay = lunarM === 12 && lunarD === this.lunarMonthDays(lunarY).at(-1)
    return {
      festival: SOLAR_FESTIVALS[`${month}-${day}`]?.title,
      lunarFestival: LUNAR_FESTIVALS[isLastDay ? '12-30' : `${lunarM}-${lunarD}`]?.title,
    }
  }

  solar2lunar(year: number, month: number, day: number): LunarDate {
    const position = this.solar_date(year, month, day)
    const { lunarY, lunarM, lunarD, isLeap } = position
    const { festival, lunarFestival } = this.festivals(month, day, position)
    const term = [month * 2 - 1, month * 2].find((n) => this.getTerm(year, n) === day)
    const Term = term ? SOLAR_TERM_NAMES[term - 1] : null
    const IMonthCn = this.toChinaMonth(lunarM, isLeap)
    const weekday = new Date(year, month - 1, day).getDay()
    const now = new Date()
    return {
      lYear: lunarY,
      lMonth: lunarM,
      lDay: lunarD,
      IMonthCn,
      IDayCn: Term ?? festival ?? lunarFestival ?? (lunarD === 1 ? IMonthCn : this.toChinaDay(lunarD)),
      cYear: year,
      cMonth: month,
      cDay: day,
      isToday: now.getFullYear() === year && now.getMonth() + 1 === month && now.getDate() === day,
      isLeap,
      isTerm: Term !== null,
      Term,
      nWeek: weekday || 7,
      ncWeek: `星期${WEEKDAYS[weekday]}`,
      astro: this.toAstro(month, day),
    }
  }
}
