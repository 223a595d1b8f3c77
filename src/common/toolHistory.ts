import { localDb } from '@/database'

export const clearToolHistory = () => localDb.remove('tool_history', { where: [] })
