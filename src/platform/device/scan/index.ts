import { ask } from '../../dialogs/ask.ts'

export type ScanResult = { ok: true; text: string } | { ok: false; reason: 'refused' | 'cancelled' | 'failed' }

/** Reads a QR code with the camera; "refused" when the user or the browser does not let the app use it. */
export const scanCode = () => ask<ScanResult>(() => import('./CodeScanner.vue'), {}, { ok: false, reason: 'cancelled' })
