import { Hono } from 'hono'
import type { DataFile, DataFolder } from '../data.ts'
import { ok, refuse } from '../replies.ts'
import { members, text } from '../requests.ts'

interface DeviceDay {
  visits: number
  seconds: number
  device: Record<string, string>
}

type Day = Record<string, DeviceDay>

const DEVICE_FACTS = ['device_brand', 'device_model', 'system_name', 'system_version', 'app_version', 'platform']

const short = (value: unknown) => text(value).slice(0, 60)

/** One file a day: each device's visits and the seconds it spent in the app. */
export function statisticsArea(data: DataFolder) {
  let today: { date: string; file: DataFile<Day> } | undefined

  const fileOfToday = () => {
    const date = new Date().toISOString().slice(0, 10)
    if (today?.date !== date) today = { date, file: data.file<Day>(`statistics/${date}`, {}) }
    return today.file
  }

  return new Hono().post('/report', async (c) => {
    const report = await members(c)
    const id = short(report.device_id)
    const seconds = Number(report.duration)
    if (!/^(temp_)?\d+_[0-9a-z]*$/.test(id) || !(seconds >= 0 && seconds < 86_400))
      return refuse(c, 400, '统计数据格式错误')
    await fileOfToday().change((day) => {
      const before = day[id] ?? { visits: 0, seconds: 0 }
      day[id] = {
        visits: before.visits + (seconds === 0 ? 1 : 0),
        seconds: before.seconds + Math.floor(seconds),
        device: Object.fromEntries(DEVICE_FACTS.map((fact) => [fact, short(report[fact])])),
      }
    })
    return ok(c)
  })
}
