import { defineStore } from 'pinia'
import { clearAllAppCache } from '@/common/cacheCleaner'
import { request } from '@/common/request'
import { onSettingSaved } from '@/common/settingsManager'
import { type TokenPair, tokenStore } from '@/common/tokenStore'
import { replacePage } from '@/platform/pages'
import { useAccount } from './account'
import { useAppearance } from './appearance'
import { useHomeTabs } from './homeTabs'

/** The one store of the whole app: theme, settings, user and home tabs. */
export const useUserStore = defineStore('index', () => {
  const { hydrateAccount, forgetAccount, ...account } = useAccount()
  const { showCachedTabs, ...tabs } = useHomeTabs()
  const appearance = useAppearance()

  /** Shows at once what is stored, then asks the server. */
  function bootstrap(): void {
    appearance.initTheme()
    hydrateFromCache()
    appearance.initializeSettings()
    onSettingSaved(appearance.initializeSettings)
    setTimeout(() => {
      void account.getUserInfo()
      void account.fetchUnreadCount()
      void account.fetchLatestAnnouncement()
    })
  }

  function hydrateFromCache(): void {
    hydrateAccount()
    showCachedTabs()
  }

  function forgetUser(): void {
    clearAllAppCache()
    forgetAccount()
    tabs.clearHomeTabs()
  }

  /** After a login: nothing of the user before stays. */
  async function signIn(tokens: TokenPair): Promise<void> {
    await tokenStore.replaceTokens(tokens)
    forgetUser()
    tabs.markTabsDirty()
    await account.getUserInfo(true)
  }

  /** The phone is signed out at once; the server hears of it beside that, with the old token. */
  async function logout(): Promise<void> {
    const token = tokenStore.getAccessToken()
    if (token) {
      void request({ url: '/api/v1/user/logout', silent: true, headers: { Authorization: `Bearer ${token}` } })
    }
    await tokenStore.clearTokens()
    forgetUser()
    tabs.tabsDirty.value = false
    await replacePage('/pages/login/login')
  }

  return { ...appearance, ...account, ...tabs, bootstrap, hydrateFromCache, signIn, logout }
})
