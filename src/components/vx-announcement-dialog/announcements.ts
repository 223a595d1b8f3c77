import { request } from '@/common/request'
import { storage } from '@/platform/storage'

export interface AnnouncementRecord {
  id: number
  title: string
  /** HTML. */
  content: string
  priority: number
  publish_time: number | string
  /** A web address, a page of the app, or empty. */
  link: string
}

const READ_IDS = 'flag_announcement_read_ids'

const readIds = () => storage.get<number[]>(READ_IDS) ?? []

export const isRead = (id: number) => readIds().includes(id)

export const markRead = (...ids: number[]) => void storage.set(READ_IDS, [...new Set([...readIds(), ...ids])])

/** The newest ones; none when the server cannot be asked. */
export async function recentAnnouncements(): Promise<AnnouncementRecord[]> {
  const reply = await request<{ list?: AnnouncementRecord[] } | null>({
    url: '/api/v1/announcement/list',
    data: { page: 1, limit: 5 },
    silent: true,
  })
  return (reply.ok && reply.data?.list) || []
}
