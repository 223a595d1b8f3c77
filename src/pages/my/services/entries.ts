/*
 * Holds the entries of the "my" page in labelled groups and gives out those that suit the
 * platform. An entry either names an action that the page carries out itself or the path of a page
 * to open.
 */
import { settings } from '@/platform/settings'

/** What the page does itself; every other entry opens a page of the app. */
export type MyTabAction = 'review' | 'contact' | 'share' | 'permissions' | 'site'

export interface MyTabItem {
  title: string
  icon: string
  iconColor: string
  /**
   * The leading slash tells the two kinds apart, since none of the actions has one.
   */
  opens: MyTabAction | `/pages/${string}`
  /** Apple allows no such entry. */
  notOnIos?: true
}

interface MyTabGroup {
  label: string
  color: string
  items: MyTabItem[]
}

/**
 * Groups and entries are given out in the order written here.
 */
const GROUPS: MyTabGroup[] = [
  {
    label: '服务支持',
    color: '#6C5CE7',
    items: [
      { title: '打赏支持', icon: 'favorite', iconColor: '#E11D48', opens: '/pages/dashang/dashang', notOnIos: true },
      { title: '好评支持', icon: 'star', iconColor: '#F5B301', opens: 'review' },
      { title: '常见问题', icon: 'help', iconColor: '#6C5CE7', opens: '/pages/question/question' },
      { title: '联系我们', icon: 'chat', iconColor: '#0891B2', opens: 'contact' },
      { title: '关于我们', icon: 'info', iconColor: '#64748B', opens: '/pages/about/about' },
    ],
  },
  {
    label: '信息中心',
    color: '#0891B2',
    items: [
      { title: '历史公告', icon: 'campaign', iconColor: '#D97706', opens: '/pages/announcement/announcement' },
      { title: '通知中心', icon: 'notifications', iconColor: '#0891B2', opens: '/pages/notification/notification' },
    ],
  },
  {
    label: '数据与系统',
    color: '#4338CA',
    items: [
      { title: '数据备份', icon: 'backup', iconColor: '#4338CA', opens: '/pages/backup/backup' },
      { title: '分享应用', icon: 'share', iconColor: '#059669', opens: 'share', notOnIos: true },
      { title: '撤销已授权权限', icon: 'admin_panel_settings', iconColor: '#64748B', opens: 'permissions' },
    ],
  },
  {
    label: '其他',
    color: '#64748B',
    items: [
      { title: '官方网站', icon: 'public', iconColor: '#6C5CE7', opens: 'site', notOnIos: true },
      { title: '设置', icon: 'settings', iconColor: '#64748B', opens: '/pages/set/set' },
    ],
  },
]

/**
 * Filters anew at each call and copies the groups, so `GROUPS` keeps its full lists. On iOS the
 * four groups shrink from 5, 2, 3 and 2 entries to 4, 2, 2 and 1. A group left with no entries
 * would still be given out with its label, as nothing here drops it.
 */
export const groupedItems = () =>
  GROUPS.map((group) => ({
    ...group,
    items: group.items.filter((item) => !(item.notOnIos && settings.PLATFORM === 'ios')),
  }))
