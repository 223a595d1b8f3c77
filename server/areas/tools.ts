import { Hono } from 'hono'
import type { Accounts } from '../accounts.ts'
import { type Catalogue, matches, type Ranking, type Tool } from '../catalogue.ts'
import { ok, refuse } from '../replies.ts'
import { pageOf } from '../requests.ts'
import directories from '../seeds/directories.json' with { type: 'json' }
import tabs from '../seeds/tabs.json' with { type: 'json' }
import { bearerToken } from '../signedIn.ts'

const RANKINGS: Ranking[] = ['latest', 'hot', 'trending', 'random']

const categoryTab = ({ id, name, tools }: { id: number; name: string; tools: Tool[] }) => ({
  key: `category_${id}`,
  label: name,
  type: 'category-detail',
  desc: `${tools.length}个工具`,
  category_id: id,
})

const found =
  (keyword = '') =>
  (tool: Tool) =>
    matches(keyword, tool.name, tool.description, tool.keywords)

/** The catalogue and the home tabs: open to everybody. */
export const toolsArea = (catalogue: Catalogue, accounts: Accounts) =>
  new Hono()
    .get('/home-tabs', (c) => ok(c, [...tabs.ranking, ...tabs.builtin]))
    .get('/tab-options', async (c) =>
      ok(c, {
        builtin: tabs.builtin,
        ranking: tabs.ranking,
        category_detail: (await catalogue.categories()).map(categoryTab),
      }),
    )
    .get('/list', async (c) =>
      ok(
        c,
        (await catalogue.all()).map((tool) => catalogue.record(c, tool)),
      ),
    )
    .get('/tool-list', async (c) => {
      const ranking = RANKINGS.find((name) => name === c.req.query('type')) ?? 'latest'
      const tools = (await catalogue.ranked(ranking)).filter(found(c.req.query('keyword')))
      const { list, total } = pageOf(c, tools, 'limit')
      return ok(c, { list: list.map((tool) => catalogue.record(c, tool)), total })
    })
    .get('/webview-tools', async (c) => {
      const { list, total } = pageOf(c, (await catalogue.web()).filter(found(c.req.query('keyword'))), 'limit')
      return ok(c, { list: list.map((tool) => catalogue.record(c, tool)), total })
    })
    .get('/category/list', async (c) => {
      const categories = await catalogue.categories()
      return ok(
        c,
        categories.map((category) => ({ ...category, tools: category.tools.map((tool) => catalogue.record(c, tool)) })),
      )
    })
    .get('/category/:id/tools', async (c) => {
      const category = (await catalogue.categories()).find(({ id }) => id === Number(c.req.param('id')))
      return category
        ? ok(
            c,
            category.tools.map((tool) => catalogue.record(c, tool)),
          )
        : refuse(c, 400, '没有这个分类')
    })
    .post('/record/:id', async (c) => {
      if (!(await catalogue.countUse(Number(c.req.param('id'))))) return refuse(c, 400, '没有这个工具')
      const user = await accounts.userOf(bearerToken(c))
      if (user) await accounts.addPoint(user.id)
      return ok(c)
    })

/** The tools that are a directory of further ones. */
export const directoriesArea = (catalogue: Catalogue) => {
  const chosen = async (ids: number[]) => {
    const tools = new Map((await catalogue.all()).map((tool) => [tool.id, tool]))
    return ids.flatMap((id) => tools.get(id) ?? [])
  }

  return new Hono()
    .get('/sub-tool/tools-paged', (c) => {
      const groups = catalogue.directory(c, Number(c.req.query('tool_id')))
      if (!groups) return refuse(c, 400, '没有这个工具目录')
      const category = Number(c.req.query('category_id') ?? 0)
      const keyword = c.req.query('keyword') ?? ''
      const tools = groups
        .filter((group) => !category || group.category_id === category)
        .flatMap((group) => group.tools)
        .filter((tool) => matches(keyword, tool.name, tool.description))
      return ok(c, pageOf(c, tools, 'pageSize'))
    })
    .get('/sub-tool/tools', (c) => {
      const groups = catalogue.directory(c, Number(c.req.query('tool_id')))
      return groups
        ? ok(
            c,
            groups.flatMap((group) => group.tools),
          )
        : refuse(c, 400, '没有这个工具目录')
    })
    .get('/sub-tool/grouped', (c) => {
      const groups = catalogue.directory(c, Number(c.req.query('tool_id')))
      return groups ? ok(c, groups) : refuse(c, 400, '没有这个工具目录')
    })
    .get('/life-assistant/list', async (c) => {
      const tools = await chosen(directories.lifeAssistant)
      return ok(
        c,
        tools.map((tool) => ({ ...entryOf(tool), id: tool.id, path: catalogue.route(c, tool) })),
      )
    })
    .get('/calculator/grouped', async (c) =>
      ok(
        c,
        await Promise.all(
          directories.calculators.map(async ({ key, name, icon, color, tools }) => ({
            category_key: key,
            category_name: name,
            category_icon: icon,
            category_color: color,
            tools: (await chosen(tools)).map((tool) => ({
              ...entryOf(tool),
              tool_id: tool.id,
              path: catalogue.route(c, tool),
            })),
          })),
        ),
      ),
    )
}

const entryOf = ({ name, description, icon, color }: Tool) => ({ name, description, icon, color })
