/*
 * Builds the message for sharing the app: a random text, followed by the addresses of the download
 * and the web edition.
 */
import { settings } from '@/platform/settings'

/**
 * The texts that end in a line break put the addresses on a line of their own; after the others
 * they follow directly.
 */
const TEXTS = [
  `🎁 Vexlo工具箱：装在口袋里的百宝箱！
日常小工具、生活管理、休闲娱乐、设计创作、各种计算，几百款工具随手就有。
`,
  `🧰 一个 Vexlo工具箱，什么都能办：
⚡ 效率：翻译、待办、扫码、文本处理
🏠 生活：记账、菜谱、纪念日、物品管理
🎨 创作：配色、像素画、文字转图片
🎲 娱乐：抽奖转盘、木鱼、掷骰子
`,
  `📦 不用再一个个装应用了，Vexlo工具箱里都有！
🔤 翻译　🧮 计算　📝 笔记　📅 日程
🎨 设计　🎵 声音　📰 资讯　🎲 娱乐
即开即用，用完就走，不用注册。
`,
  '😩 手机空间又满了？与其装一堆应用，不如留一个 Vexlo工具箱，几百款工具都在里面，腾出来的地方多拍几张照片吧！',
  '🔍 想用个小工具，找半天不是收费就是广告？翻译、抠图、待办、抽奖、房贷计算，Vexlo工具箱里都有，界面干净，没有广告。',
  '🎓 上班族和学生党必备的 Vexlo工具箱：思维导图、密码管理、解压木鱼、单位换算、每日早报，一个应用全搞定！',
  '🙅 别再囤应用啦！打开 Vexlo工具箱，不用注册，也不用登录，几百款工具随叫随到。',
  `🪶 小身材，大本事，Vexlo工具箱值得留在第一屏：
🧮 算一算：各种计算器
📒 记一记：菜谱、经期、账本
🗞️ 看一看：早报、油价，再听会儿白噪音
`,
  '😎 朋友总问我，手机怎么什么都会？密码管理、习惯打卡、像素画和调色板、手持弹幕、搞笑音效……其实只是装了 Vexlo工具箱。',
]

const withoutScheme = (address: string) => address.replace(/^https?:\/\//, '')

/** One of the texts, picked anew each time. */
export function shareText(): string {
  // `Math.random()` stays below 1, so the index ends at the last text.
  const text = TEXTS[Math.floor(Math.random() * TEXTS.length)]
  const { OFFICIAL_SITE_URL, WEB_EDITION_URL } = settings
  return `${text}📱 下载：${withoutScheme(OFFICIAL_SITE_URL)} 🌐 在线体验：${withoutScheme(WEB_EDITION_URL)}`
}
