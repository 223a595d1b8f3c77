import { getSetting } from '@/common/settingsManager'
import { StatisticsReporter } from '@/common/statistics'
import { showTip } from '@/common/tip'
import { checkAndUpdate } from '@/common/update'
import { modal, toast } from '@/platform/dialogs'
import { whenIdle } from '@/platform/idle'
import { onNetworkChange } from '@/platform/network'
import { currentPage, switchTab } from '@/platform/pages'
import { onAppVisibility } from '@/platform/visibility'
import { useUserStore } from '@/stores/user'

/** Shows the page to begin with, then starts what else the pages rely on, no step waiting for the one before. */
export async function launch(show: () => void): Promise<void> {
  useUserStore().bootstrap()
  watchNetwork()
  await openStartTab()
  show()
  await whenIdle()
  void checkAndUpdate()
  void openDatabase()
  void reportUse()
}

function watchNetwork(): void {
  const user = useUserStore()
  onNetworkChange((online) => {
    showTip(online ? '网络已恢复' : '网络已断开', 1500)
    if (!online) return
    user.markTabsDirty()
    currentPage()?.signals.signal('network-restored')
  })
}

/** SQLite comes behind the first page; pages that need it sooner wait for it themselves. */
async function openDatabase(): Promise<void> {
  const open = async () => (await import('@/database')).localDb.init()
  try {
    await open().catch((error) => {
      console.warn('[DB] cannot open, trying once more', error)
      return open()
    })
  } catch (error) {
    console.error('[DB] cannot open', error)
    // The steps that failed on the way stand in the log; the user needs what was wrong at their end.
    const reason = (error as Error).message.replace(/^(\S+失败: )+/, '') || '请重启应用重试。'
    await modal({ title: '本地数据打开失败', content: reason, showCancel: false })
    return
  }
  await performMigration()
}

async function performMigration(): Promise<void> {
  const { migrateOldDatabases } = await import('@/database/migration_tool')
  const result = await migrateOldDatabases()
  if (!result.success) {
    const content = `错误信息: ${result.error}\n请重启应用重试。`
    await modal({ title: '数据迁移出错', content, showCancel: false })
  } else if (result.migratedCount) await toast('数据迁移完成', { icon: 'success', duration: 2000 })
}

async function reportUse(): Promise<void> {
  const statistics = new StatisticsReporter()
  await statistics.init()
  onAppVisibility((visible) => (visible ? statistics.onAppShow() : void statistics.onAppHide()))
}

/** Only from the entry page: a reload or a link leads to a page that the user wants to see. */
async function openStartTab(): Promise<void> {
  const start = getSetting('app_start_page')
  const isTab = start === 'category' || start === 'favorite'
  if (isTab && currentPage()?.entry.tab === 0) await switchTab(`/pages/${start}/${start}`)
}
