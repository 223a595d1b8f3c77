/*
 * Puts times and sizes into words for the backup page and names its files by the present time.
 */
import { timeFormat } from '@/common/utils/time'
import { DB_NAME } from '@/database/config'

/** `time`: seconds, or a date and time as text. */
export function formatTime(time?: number | string | null): string {
  // Sixteen characters of "yyyy-mm-dd hh:mm:ss" end with the minutes.
  if (typeof time === 'string') return time.slice(0, 16)
  return time ? timeFormat(new Date(time * 1000), 'yyyy-mm-dd hh:MM') : ''
}

const UNITS = ['B', 'KB', 'MB', 'GB']

export function formatFileSize(bytes?: number | null): string {
  if (!bytes) return '0 B'
  // 1536 bytes give floor(1.08) = 1, hence "1.5 KB"; the cap keeps sizes of 1024 GB and more in
  // GB.
  const unit = Math.min(Math.floor(Math.log(bytes) / Math.log(1024)), UNITS.length - 1)
  return `${Number((bytes / 1024 ** unit).toFixed(2))} ${UNITS[unit]}`
}

const formatBackupFileTime = () => timeFormat(new Date(), 'yyyymmdd_hhMMss')

export const documentFileName = () => `cloud_backup_${formatBackupFileTime()}.json`

export const databaseFileName = () => `${DB_NAME}_${formatBackupFileTime()}.db`
