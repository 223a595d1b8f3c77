/** Makes the tables of the lunar calendar: run `npx tsx scripts/make-lunar.ts`. */
import { copyFileSync, writeFileSync } from 'node:fs'
import { LunarMonth, LunarYear, SolarTerm } from 'tyme4ts'

const FOLDER = 'src/common/lunar'
const YEARS = Array.from({ length: 201 }, (_, index) => 1900 + index)

const isLong = (year: number, month: number) => LunarMonth.fromYm(year, month).getDayCount() === 30

/** Bits 0-3: the leap month; 15 down to 4: months of 30 days; 16: a leap month of 30 days. */
function months(year: number): string {
  const leap = LunarYear.fromYear(year).getLeapMonth()
  let bits = leap
  for (let month = 1; month <= 12; month++) if (isLong(year, month)) bits |= 1 << (16 - month)
  if (leap && isLong(year, -leap)) bits |= 1 << 16
  return `0x${bits.toString(16).padStart(5, '0')}`
}

/** The days of four terms in a row, read as one decimal number, are five hexadecimal digits. */
function terms(year: number): string {
  const days = Array.from({ length: 24 }, (_, index) =>
    SolarTerm.fromIndex(year, index + 1)
      .getSolarDay()
      .getDay(),
  )
  const groups = Array.from({ length: 6 }, (_, index) => Number(days.slice(index * 4, index * 4 + 4).join('')))
  return `'${groups.map((group) => group.toString(16).padStart(5, '0')).join('')}'`
}

const table = (name: string, entries: string[]) => `export const ${name} = [\n  ${entries.join(',\n  ')},\n]\n`

writeFileSync(
  `${FOLDER}/tables.ts`,
  [
    '/** Made by scripts/make-lunar.ts for the years 1900 to 2100. */',
    table('LUNAR_YEAR_TABLE', YEARS.map(months)),
    table('SOLAR_TERM_TABLE', YEARS.map(terms)),
  ].join('\n'),
)
copyFileSync('node_modules/tyme4ts/LICENSE', `${FOLDER}/LICENSE-tables.txt`)
