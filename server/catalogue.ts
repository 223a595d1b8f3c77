import { createHash } from 'node:crypto'
import type { Context } from 'hono'
import type { Addresses } from './addresses.ts'
import type { DataFolder } from './data.ts'
import pictures from './public/web/pictures/pictures.json' with { type: 'json' }
import texts from './public/web/texts/texts.json' with { type: 'json' }
import groups from './seeds/tools.json' with { type: 'json' }

export interface Tool {
  id: number
  name: string
  icon: string
  color: string
  /** A route of the app, or below "/web/" a page that this server serves. */
  path: string
  description: string
  keywords: string
  categoryId: number
  uses: number
  updated: string
}

export type Ranking = 'latest' | 'hot' | 'trending' | 'random'

const HOUR = 60 * 60_000
const DAY = 24 * HOUR

const isWeb = (tool: Tool) => tool.path.startsWith('/web/')

const usesADay = (tool: Tool) => tool.uses / Math.max(1, (Date.now() - Date.parse(tool.updated)) / DAY)

/** Drawn anew every hour, so that the pages of one look fit together. */
const lot = (tool: Tool) =>
  createHash('md5')
    .update(`${tool.id} ${Math.floor(Date.now() / HOUR)}`)
    .digest('hex')

const ORDERS: Record<Ranking, (a: Tool, b: Tool) => number> = {
  latest: (a, b) => b.updated.localeCompare(a.updated),
  hot: (a, b) => b.uses - a.uses,
  trending: (a, b) => usesADay(b) - usesADay(a),
  random: (a, b) => lot(a).localeCompare(lot(b)),
}

export const matches = (keyword: string, ...texts: string[]) =>
  texts.some((text) => text.toLowerCase().includes(keyword.trim().toLowerCase()))

/** Tools whose content is a directory: the groups of entries, and the web page that shows them all. */
const DIRECTORIES = new Map([
  [30, { page: '/web/texts/', groups: texts, covers: false }],
  [100, { page: '/web/pictures/', groups: pictures, covers: true }],
])

const KNOWN_IDS = new Set([
  ...groups.flatMap((group) => group.tools.map((tool) => tool.id)),
  ...[...DIRECTORIES.values()].flatMap((directory) =>
    directory.groups.flatMap((group) => group.entries.map(({ id }) => id)),
  ),
])

export function openCatalogue(data: DataFolder, address: Addresses) {
  const uses = data.file<Record<string, number>>('tool-uses', {})

  async function all(): Promise<Tool[]> {
    const counted = await uses.read()
    return groups.flatMap((group) =>
      group.tools.map((tool) => ({ ...tool, categoryId: group.id, uses: tool.uses + (counted[tool.id] ?? 0) })),
    )
  }

  return {
    all,
    web: async () => (await all()).filter(isWeb),

    async ranked(ranking: Ranking) {
      return (await all()).sort(ORDERS[ranking])
    },

    async categories() {
      const tools = await all()
      return groups.map(({ id, name, icon }) => ({
        id,
        name,
        icon,
        tools: tools.filter((tool) => tool.categoryId === id),
      }))
    },

    /** False for an id that no tool has. */
    async countUse(id: number) {
      if (!KNOWN_IDS.has(id)) return false
      await uses.change((counted) => {
        counted[id] = (counted[id] ?? 0) + 1
      })
      return true
    },

    record: (c: Context, tool: Tool) => ({
      id: tool.id,
      name: tool.name,
      icon: tool.icon,
      background_color: tool.color,
      description: tool.description,
      keywords: tool.keywords,
      page_path: isWeb(tool) ? address(c, tool.path) : tool.path,
      cover_image: '',
      category_id: tool.categoryId,
      use_count: tool.uses,
      updated_at: tool.updated,
    }),

    /** Where a list can only open routes of the app, a web tool goes through the in-app browser. */
    route: (c: Context, tool: Tool) =>
      isWeb(tool)
        ? `/pages/browser/browser?url=${encodeURIComponent(address(c, tool.path))}&title=${encodeURIComponent(tool.name)}`
        : tool.path,

    /** Null when the tool is no directory. */
    directory(c: Context, toolId: number) {
      const directory = DIRECTORIES.get(toolId)
      if (!directory) return null
      return directory.groups.map((group) => ({
        category_id: group.id,
        category_name: group.name,
        category_icon: group.icon,
        tools: group.entries.map(({ id, key, name, icon, color, description }) => ({
          id,
          name,
          description,
          icon,
          color,
          cover_image: directory.covers ? address(c, `${directory.page}${key}.svg`) : '',
          page_path: address(c, `${directory.page}?show=${key}`),
        })),
      }))
    },
  }
}

export type Catalogue = ReturnType<typeof openCatalogue>
