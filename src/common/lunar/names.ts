/** The word "month", then the months' own names. */
export const LUNAR_MONTH_NAMES = ['月', '正', '二', '三', '四', '五', '六', '七', '八', '九', '十', '冬', '腊']
export const LUNAR_DAY_TENS = ['初', '十', '廿']
export const LUNAR_DAY_UNITS = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九']
export const ZODIAC_ANIMALS = ['鼠', '牛', '虎', '兔', '龙', '蛇', '马', '羊', '猴', '鸡', '狗', '猪']

export const SOLAR_TERM_NAMES = [
  ...['小寒', '大寒', '立春', '雨水', '惊蛰', '春分', '清明', '谷雨', '立夏', '小满', '芒种', '夏至'],
  ...['小暑', '大暑', '立秋', '处暑', '白露', '秋分', '寒露', '霜降', '立冬', '小雪', '大雪', '冬至'],
]

export interface Festival {
  title: string
}

/** By month and day: "10-1". */
export const SOLAR_FESTIVALS: Record<string, Festival> = {
  '1-1': { title: '元旦' },
  '2-14': { title: '情人节' },
  '3-8': { title: '妇女节' },
  '3-12': { title: '植树节' },
  '4-1': { title: '愚人节' },
  '5-1': { title: '劳动节' },
  '5-4': { title: '青年节' },
  '6-1': { title: '儿童节' },
  '7-1': { title: '建党节' },
  '8-1': { title: '建军节' },
  '9-10': { title: '教师节' },
  '10-1': { title: '国庆节' },
  '12-24': { title: '平安夜' },
  '12-25': { title: '圣诞节' },
}

/** By lunar month and day. The year's last day counts as "12-30" also when its last month has 29 days. */
export const LUNAR_FESTIVALS: Record<string, Festival> = {
  '1-1': { title: '春节' },
  '1-15': { title: '元宵节' },
  '2-2': { title: '龙抬头' },
  '5-5': { title: '端午节' },
  '7-7': { title: '七夕节' },
  '7-15': { title: '中元节' },
  '8-15': { title: '中秋节' },
  '9-9': { title: '重阳节' },
  '12-8': { title: '腊八节' },
  '12-23': { title: '小年' },
  '12-30': { title: '除夕' },
}
