export const REPORT_REASONS = [
  '虚假信息/谣言',
  '违规内容/低俗色情',
  '侵权/盗版',
  '垃圾广告/营销',
  '诈骗/钓鱼链接',
  '恶意软件/病毒',
  '标题党/误导性内容',
  '过期/失效内容',
  '重复/刷屏',
  '其他原因',
] as const

export interface ReportChoice {
  reason: (typeof REPORT_REASONS)[number]
  /** As typed, possibly empty. */
  detail: string
}

/** An earlier report, as the server lists it. */
export interface ReportRecord {
  id: string | number
  reason: string
  detail: string
  created_at: string
}
