/*
 * Holds the user's profile, unread count and latest announcement id in refs, and backs the first
 * two with time-stamped copies in storage. Cached values fill the refs first; server replies then
 * replace them and renew the copies. Requests go through `ask`, which drops a reply once the token
 * store's session has changed, so callers must treat null as "leave everything alone".
 */
import { ref, shallowRef } from 'vue'
import { type ApiResult, type RequestOptions, request } from '@/common/request'
import { tokenStore } from '@/common/tokenStore'
import { storage } from '@/platform/storage'

export interface UserInfo {
  id: number
  account: string
  name: string
  logo: string
  email: string
  wx: string
  is_guest: boolean
  level: number
  level_progress: number
  points: number
  level_required_points: number
  created_at: string
}

const USER_FRESH_FOR = 10 * 60 * 1000
const COUNT_FRESH_FOR = 60 * 1000

/** A cached value with its time beside it, as long as it is fresh. */
function readFresh<T>(key: string, freshFor: number): T | undefined {
  // A missing time counts as 0, which makes the age huge and the value stale. A profile kept 9
  // minutes ago has age 540000, below 600000, and is still fresh.
  const age = Date.now() - (storage.get<number>(`${key}_ts`) ?? 0)
  return age < freshFor ? storage.get<T>(key) : undefined
}

function keep(key: string, value: unknown): void {
  void storage.set(key, value)
  void storage.set(`${key}_ts`, Date.now())
}

/** The signed-in user and what waits for him. */
export function useAccount() {
  /** Empty when signed out. */
  const userInfo = shallowRef<Partial<UserInfo>>({})
  const unreadCount = ref(0)
  const latestAnnouncementId = ref<number | null>(null)

  function mergeUser(info: Partial<UserInfo>): void {
    // A new object each time: a shallowRef does not notice a change to a field inside it.
    userInfo.value = { ...userInfo.value, ...info }
    void storage.set('user_is_guest', info.is_guest ? '1' : '0')
  }

  function hydrateAccount(): void {
    const cached = readFresh<UserInfo>('cached_user_info', USER_FRESH_FOR)
    if (cached) mergeUser(cached)
    unreadCount.value = readFresh<number>('cached_unread_count', COUNT_FRESH_FOR) ?? 0
  }

  /** Null when the user has changed since: what was asked for another one is dropped. */
  async function ask<T>(options: RequestOptions): Promise<ApiResult<T> | null> {
    // Taken before the request leaves, so that the comparison afterwards can notice a change made
    // while it was under way.
    const { session } = tokenStore
    const reply = await request<T>(options)
    return session === tokenStore.session ? reply : null
  }

  async function getUserInfo(force = false): Promise<void> {
    if (!tokenStore.getAccessToken()) return
    const isFresh = readFresh('cached_user_info', USER_FRESH_FOR) !== undefined
    // However old: until the server answers, and without a network, he is still the user.
    const cached = storage.get<UserInfo>('cached_user_info')
    if (cached) mergeUser(cached)
    if (isFresh && !force) return
    const reply = await ask<UserInfo>({ url: '/api/v1/user/info' })
    if (!reply?.ok) return
    mergeUser(reply.data)
    keep('cached_user_info', userInfo.value)
  }

  let counting: Promise<void> | undefined

  /** The server is asked at most once a minute, by all callers together. */
  function fetchUnreadCount(): Promise<void> {
    // Callers that come while a count is running share its promise. A failed request stamps no
    // time, so the next call after it asks again.
    counting ??= countUnread().finally(() => {
      counting = undefined
    })
    return counting
  }

  async function countUnread(): Promise<void> {
    // Compared with undefined because a cached count of 0 is a valid answer.
    if (readFresh('cached_unread_count', COUNT_FRESH_FOR) !== undefined) return
    const reply = await ask<{ count?: number } | null>({ url: '/api/v1/notification/unreadCount', silent: true })
    if (!reply?.ok) return
    unreadCount.value = reply.data?.count ?? 0
    keep('cached_unread_count', unreadCount.value)
  }

  async function fetchLatestAnnouncement(): Promise<void> {
    const reply = await ask<{ has_announcement?: boolean; announcement_id?: number } | null>({
      url: '/api/v1/announcement/latest',
      data: { check_only: true },
      silent: true,
    })
    // A dropped reply keeps the present id, whereas a failed one clears it to null.
    if (!reply) return
    const latest = reply.ok && reply.data?.has_announcement ? reply.data.announcement_id : null
    latestAnnouncementId.value = latest ?? null
  }

  function forgetAccount(): void {
    // The next call then starts a count of its own instead of joining one begun for the previous
    // session.
    counting = undefined
    userInfo.value = {}
    unreadCount.value = 0
    latestAnnouncementId.value = null
  }

  return {
    userInfo,
    unreadCount,
    latestAnnouncementId,
    hydrateAccount,
    getUserInfo,
    fetchUnreadCount,
    fetchLatestAnnouncement,
    forgetAccount,
  }
}
