/** Icon names of one font with their code points, in the order of these. */
export type Codes = Map<string, number>

const SLICE = 500

/** "add\nedit 3\npen 0": each name with the distance of its code point from the one before, where that isn't 1. */
export function readNames(text: string): Codes {
  let code = 0
  const entries = text.split('\n').map((line): [string, number] => {
    const [name, step = '1'] = line.split(' ')
    code += Number(step)
    return [name, code]
  })
  return new Map(entries)
}

export function writeNames(codes: Codes): string {
  let last = 0
  const lines = [...codes].map(([name, code]) => {
    const step = code - last
    last = code
    return step === 1 ? name : `${name} ${step}`
  })
  return lines.join('\n')
}

/**
 * The slices that hold what the first one lacks. Each holds icons of one size as far as possible, since a page, too,
 * mostly shows icons of one size and so needs few of them.
 */
export function sliceUp(all: Codes, first: Codes): Codes[] {
  const known = new Set(first.values())
  const bySize: [string, number][][] = [[], [], []]
  for (const entry of all) {
    const size = ['_24_filled', '_20_filled', ''].findIndex((end) => entry[0].endsWith(end))
    if (!known.has(entry[1])) bySize[size].push(entry)
  }
  const sorted = bySize.flat()
  return Array.from(
    { length: Math.ceil(sorted.length / SLICE) },
    (_, index) => new Map(sorted.slice(index * SLICE, (index + 1) * SLICE)),
  )
}
