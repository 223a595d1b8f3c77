/** The forms in which a moment is written; each also names the wheels that it needs. */
export type MomentFormat = 'YYYY-MM-DD' | 'YYYY-MM-DD hh:mm' | 'YYYY-MM-DD hh:mm:ss' | 'hh:mm' | 'hh:mm:ss'

/** Year, month, day, hour, minute and second. */
export type Moment = number[]

const UNITS = [
  { token: 'YYYY', sign: '年', first: 1900, last: 2100 },
  { token: 'MM', sign: '月', first: 1, last: 12 },
  { token: 'DD', sign: '日', first: 1, last: 31 },
  { token: 'hh', sign: '时', first: 0, last: 23 },
  { token: 'mm', sign: '分', first: 0, last: 59 },
  { token: 'ss', sign: '秒', first: 0, last: 59 },
]

export interface Wheel {
  /** Which number of the moment it turns. */
  unit: number
  first: number
  texts: string[]
  /** The index of the moment's number. */
  chosen: number
}

export function now(): Moment {
  const date = new Date()
  const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()]
  return [...day, date.getHours(), date.getMinutes(), date.getSeconds()]
}

/** What the text doesn't tell stays as in `known`; a time without seconds is at the full minute. */
export function readMoment(text: string, known: Moment): Moment {
  const date = /(\d{4})-(\d\d)-(\d\d)/.exec(text)?.slice(1) ?? known.slice(0, 3)
  const time = /(\d\d):(\d\d)(?::(\d\d))?/.exec(text)?.slice(1) ?? known.slice(3)
  return fit([...date, ...time].map((number) => Number(number ?? 0)))
}

export const writeMoment = (moment: Moment, format: MomentFormat) =>
  UNITS.reduce<string>(
    (text, { token }, unit) => text.replace(token, String(moment[unit]).padStart(token.length, '0')),
    format,
  )

const lastOf = (unit: number, [year, month]: Moment) =>
  unit === 2 ? new Date(year, month, 0).getDate() : UNITS[unit].last

/** Every number within its unit: 31 April becomes 30 April. */
const fit = (moment: Moment) =>
  moment.map((number, unit) => Math.min(lastOf(unit, moment), Math.max(UNITS[unit].first, number)))

export const turnTo = (moment: Moment, unit: number, number: number) =>
  fit(moment.map((old, place) => (place === unit ? number : old)))

export function momentWheels(moment: Moment, format: MomentFormat): Wheel[] {
  return UNITS.flatMap(({ token, sign, first }, unit) => {
    if (!format.includes(token)) return []
    const texts = Array.from({ length: lastOf(unit, moment) - first + 1 }, (_, index) => `${first + index}${sign}`)
    return { unit, first, texts, chosen: moment[unit] - first }
  })
}
