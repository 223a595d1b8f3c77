import { localDb } from '@/database'
import { refuse, type ServiceResult } from './serviceResult'

interface Website {
  _cid: string
  category_cid: string
  name: string
  url: string
}

interface Category {
  _cid: string
  name: string
  description: string | null
  icon: string | null
  update_time: number
}

/** A bookmark of the website navigation: a named collection of websites. */
export interface CategoryView extends Category {
  description: string
  icon: string
  websites: Website[]
}

/** The records of the website navigation, as far as other parts of the app read them. */
export const WebsiteNavService = {
  /** The bookmarks of all navigations, the one changed last first. */
  async loadCategories(): Promise<ServiceResult<{ data: CategoryView[] }>> {
    const categories = await localDb.select<Category>('website_category', { order: { update_time: 'DESC' } })
    if (!categories.ok) return refuse(`查询书签失败: ${categories.msg || '未知错误'}`)
    const views = new Map<string, CategoryView>()
    for (const row of categories.data)
      views.set(row._cid, { ...row, description: row.description ?? '', icon: row.icon ?? '', websites: [] })
    const websites = await localDb.select<Website>('website')
    for (const website of websites.data ?? []) views.get(website.category_cid)?.websites.push(website)
    return { success: true, data: [...views.values()] }
  },
}
