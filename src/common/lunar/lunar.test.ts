/*
 * Checks the lunar calendar and its converter against the tyme4ts library and against dates
 * written out by hand. Two tests walk the whole range of lunar data, day by day and term by term;
 * the others pin labels, weekdays, loose input, days without lunar data and the grid of six weeks.
 * One calendar instance serves them, and the fake clock of the test for today is put back after
 * each test.
 */
import { LunarMonth, LunarYear, SolarTerm } from 'tyme4ts'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { LunarCalendar, LunarConverter } from './index.ts'

const calendar = new LunarCalendar()
const day = (text: string) => calendar.getDate(text)

afterEach(() => {
  vi.useRealTimers()
})

it('agrees with a published calendar on every day from 1901 to the end of the lunar year 2100', () => {
  const converter = new LunarConverter()
  const differing: string[] = []
  let checked = 0
  // A leap month is a step of its own here, so it is walked like the others and told apart by
  // isLeap.
  for (let month = LunarMonth.fromYm(1901, 1); month.getYear() <= 2100; month = month.next(1)) {
    const first = month.getFirstJulianDay().getSolarDay()
    for (let date = 1; date <= month.getDayCount(); date++, checked++) {
      // The day runs past the month's end on purpose: the 30th day of a lunar month that begins on
      // 20 January is asked for as 49 January, which the converter has to roll over to 18
      // February.
      const found = converter.solar_date(first.getYear(), first.getMonth(), first.getDay() + date - 1)
      const wanted = { lunarY: month.getYear(), lunarM: month.getMonth(), lunarD: date, isLeap: month.isLeap() }
      // Comparing the JSON texts makes the order of the four keys count too. Mismatches are
      // collected, so a failure lists every differing day.
      if (JSON.stringify(found) !== JSON.stringify(wanted)) differing.push(`${month} ${date}`)
    }
  }
  expect(differing).toEqual([])
  // An empty walk would pass the check above as well. The number is the days from 19 February 1901
  // to 28 January 2101.
  expect(checked).toBe(73_028)
})

it('agrees with it on every solar term and leap month', () => {
  const { lunar } = calendar
  for (let year = 1900; year <= 2100; year++) {
    // The library's index 0 is the winter solstice of the year before, so 1 is 小寒 in January and
    // 24 the solstice in December.
    const theirs = Array.from({ length: 24 }, (_, index) =>
      SolarTerm.fromIndex(year, index + 1)
        .getSolarDay()
        .getDay(),
    )
    expect(theirs.map((_, index) => lunar.getTerm(year, index + 1))).toEqual(theirs)
    expect(lunar.leapMonth(year)).toBe(LunarYear.fromYear(year).getLeapMonth())
  }
  // Years outside 1900 to 2100 and numbers outside 1 to 24 give -1 instead of throwing.
  expect([lunar.getTerm(1899, 1), lunar.getTerm(2101, 1), lunar.getTerm(2024, 0), lunar.getTerm(2024, 25)]).toEqual([
    -1, -1, -1, -1,
  ])
})

describe('a day', () => {
  // The animal follows the lunar year, so 2024-02-09 is still 兔. A first day shows its month's
  // name, and 除夕 falls on the 29th where the last month has no 30th.
  it.each([
    ['2024-02-10', '春节', '正月初一', '龙'],
    ['2024-02-09', '除夕', '腊月三十', '兔'],
    ['2025-01-28', '除夕', '腊月廿九', '龙'],
    ['2029-02-12', '除夕', '腊月廿九', '猴'],
    ['2025-07-25', '闰六月', '闰六月初一', '蛇'],
    ['2025-08-03', '初十', '闰六月初十', '蛇'],
    ['2024-04-04', '清明', '二月廿六', '龙'],
    ['2024-10-01', '国庆节', '八月廿九', '龙'],
    ['2024-12-20', '二十', '冬月二十', '龙'],
  ])('%s is labelled %s', (text, lunar, lunarDate, Animal) => {
    expect(day(text)).toMatchObject({ fullDate: text, lunar, lunarDate, Animal, disabled: false })
  })

  it('shows the solar term, but tells the festival too', () => {
    expect(day('2025-04-04')).toMatchObject({ lunar: '清明', isTerm: true, Term: '清明', festival: undefined })
    expect(day('1982-04-05').lunar).toBe('清明')
    expect(day('2028-10-08')).toMatchObject({ lunar: '寒露', Term: '寒露' })
    // The leap eleventh month begins a day later, on 22 December 2033, so the solstice still
    // belongs to the ordinary one.
    expect(day('2033-12-21')).toMatchObject({ lunar: '冬至', isLeap: false, lMonth: 11 })
  })

  it('counts weekdays in both ways and knows the star signs', () => {
    // `day` counts from Sunday as 1, `nWeek` from Monday as 1.
    expect(day('2024-05-05')).toMatchObject({ day: 1, nWeek: 7, ncWeek: '星期日' })
    expect(day('2024-05-04')).toMatchObject({ day: 7, nWeek: 6, ncWeek: '星期六' })
    const signs = ['2024-01-19', '2024-01-20', '2024-12-21', '2024-12-22'].map((text) => day(text).astro)
    expect(signs).toEqual(['魔羯座', '水瓶座', '射手座', '魔羯座'])
  })

  it('is read from loose texts, shifted and rolled over', () => {
    expect(day('2024-5-3 10:30').fullDate).toBe('2024-05-03')
    expect(day('2024-02-30').fullDate).toBe('2024-03-01')
    // 31 February does not exist in 2024, so the two days beyond the 29th lead to 2 March.
    expect(calendar.getDate('2024-01-31', 1, 'month').fullDate).toBe('2024-03-02')
    expect(calendar.getDate('2024-02-29', 1, 'year').fullDate).toBe('2025-03-01')
    expect(calendar.getDate('2024-03-01', -1).fullDate).toBe('2024-02-29')
    expect(() => day('soon')).toThrow()
    expect(() => day('2024-05')).toThrow()
  })

  it('without known lunar data keeps its date and has no lunar label', () => {
    // The first two lie directly outside the data: the day before lunar 1900 begins and the day
    // after lunar 2100 ends.
    for (const text of ['1900-01-30', '2101-01-29', '2300-06-02']) {
      expect(day(text)).toMatchObject({ fullDate: text, lunar: '', lunarDate: '' })
    }
  })
})

describe('the weeks of a month', () => {
  it.each([
    ['2024-01-15', '2024-01-01', '2024-02-11', 31],
    ['2021-02-01', '2021-02-01', '2021-03-14', 28],
    ['2023-10-31', '2023-09-25', '2023-11-05', 31],
    ['2024-12-01', '2024-11-25', '2025-01-05', 31],
  ])('of %s run from %s to %s', (text, first, last, length) => {
    const weeks = calendar.getWeeks(text)
    // Six rows come out even for February 2021, whose 28 days fill exactly four; the other two
    // belong to March.
    expect(weeks.map((week) => week.length)).toEqual([7, 7, 7, 7, 7, 7])
    expect(weeks.every((week) => week[0].nWeek === 1)).toBe(true)
    const days = weeks.flat()
    expect([days[0].fullDate, days[41].fullDate]).toEqual([first, last])
    expect(days.filter((cell) => !cell.disabled).map((cell) => cell.date)).toEqual(
      Array.from({ length }, (_, index) => index + 1),
    )
  })

  it('mark today by the local clock', () => {
    // Half past midnight on 3 May, local time. East of Greenwich the UTC date can still be 2 May,
    // so a today taken from UTC would fail there.
    vi.useFakeTimers({ now: new Date(2024, 4, 3, 0, 30) })
    const today = calendar
      .getWeeks()
      .flat()
      .filter((cell) => cell.is_today)
    expect(today.map((cell) => cell.fullDate)).toEqual(['2024-05-03'])
    expect([calendar.isCurrentMonth(2024, 5), calendar.isCurrentMonth(2023, 5)]).toEqual([true, false])
    expect(calendar.formatYearMonth(2024, 5)).toBe('2024/05')
  })
})
