import { toast } from '@/platform/dialogs'

/** The short toast at the bottom of the screen. */
export const showTip = (text: string, duration = 1000): void => void toast(text, { position: 'bottom', duration })
