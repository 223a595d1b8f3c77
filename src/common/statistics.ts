import { systemInfo } from '@/platform/device/system'
import { storage } from '@/platform/storage'
import { request } from './request'

/** Made once and kept as long as the installation; where nothing can be kept, made for this run. */
async function getDeviceId(): Promise<string> {
  const known = storage.get<string>('device_id')
  if (known) return known
  const made = `${Date.now()}_${Math.random().toString(36).slice(2, 10)}`
  return (await storage.set('device_id', made)) ? made : `temp_${made}`
}

/** Tells the server of each launch and of the seconds that the app was in front. */
export class StatisticsReporter {
  private deviceId = ''
  private appStartTime = 0
  private isReporting = false

  async init(): Promise<void> {
    this.deviceId = await getDeviceId()
    this.appStartTime = Date.now()
    void this.report(0)
  }

  onAppShow(): void {
    this.appStartTime = Date.now()
  }

  async onAppHide(): Promise<void> {
    const duration = Math.floor((Date.now() - this.appStartTime) / 1000)
    if (duration < 3 || this.isReporting) return
    await this.report(duration)
    this.appStartTime = Date.now()
  }

  private async report(duration: number): Promise<void> {
    const { brand, model, osName, osVersion, appVersion, platform } = systemInfo()
    this.isReporting = true
    await request({
      url: '/api/v1/statistics/report',
      method: 'post',
      data: {
        device_id: this.deviceId,
        duration,
        device_brand: brand,
        device_model: model,
        system_name: osName,
        system_version: osVersion,
        app_version: appVersion,
        platform,
      },
      silent: true,
    })
    this.isReporting = false
  }
}
