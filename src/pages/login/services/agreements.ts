import { openUrl } from '@/common/openUrl'
import { settings } from '@/platform/settings'

export const AGREEMENTS = [
  { title: '用户协议', document: 'TOS' },
  { title: '隐私政策', document: 'PP' },
]

/** Always outside the app, so that what was typed here stays. */
export const openAgreement = (document: string) =>
  openUrl(`${settings.OFFICIAL_SITE_URL}/readme/${document}${settings.PLATFORM === 'ios' ? '-iOS' : ''}.html`, 1)
