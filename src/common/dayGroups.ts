/**
 * Puts rows under headings for today, yesterday or a date, reckoned in local time. Groups stand in
 * the order in which their labels first turn up, so the caller's order of rows decides that of the
 * days.
 */
const DAY = 24 * 60 * 60 * 1000

/**
 * A time of 0 has no day of its own and gets '更早'; the year is shown only when it isn't the
 * current one.
 */
function dayLabel(time: number): string {
  if (!time) return '更早'
  const midnight = new Date().setHours(0, 0, 0, 0)
  if (time >= midnight) return '今天'
  if (time >= midnight - DAY) return '昨天'
  const day = new Date(time)
  const date = `${day.getMonth() + 1}月${day.getDate()}日`
  return day.getFullYear() === new Date().getFullYear() ? date : `${day.getFullYear()}年${date}`
}

/** What a history shows under the heading of each day; `timeOf` in ms. */
export function groupByDay<Row>(rows: Row[], timeOf: (row: Row) => number): { label: string; rows: Row[] }[] {
  const days = new Map<string, Row[]>()
  for (const row of rows) {
    const label = dayLabel(timeOf(row))
    days.set(label, [...(days.get(label) ?? []), row])
  }
  return [...days].map(([label, rows]) => ({ label, rows }))
}
