/**
 * The categories in their order. `from`: the published subgroups in them; `also`: emoji that stand in another subgroup
 * there; `words`: what people also look for when they mean one of them.
 */
export interface CategorySource {
  /**
   * Written to emoji.json as the heading of the group. scripts/make-emoji.ts also compares it with
   * 家庭 to add the variants of the family emoji, so renaming that one category here would drop them
   * without an error.
   */
  type: string
  /**
   * Must match the published names exactly, since a misspelt one simply finds nothing. A subgroup
   * that stands in no category leaves its emoji out of the table, and one that stands in two puts
   * them into both. The order within the list has no effect, because the emoji of a category are
   * sorted by their published order.
   */
  from: string[]
  /**
   * Written without separators, as the string is cut into whole visible characters: 👍👎 gives two
   * emoji. Variation selectors do not matter here. An emoji named here leaves the category of its
   * own subgroup, so it appears once. If two categories name the same one, the later category gets
   * it.
   */
  also?: string
  /**
   * Split at single spaces, so a double space would make an empty keyword. These words come last
   * in an emoji's list, after its occasions, flag words and names, and the list is cut at 22. A
   * word that must survive belongs near the front; one that already stands in the list is dropped
   * and takes no second place.
   */
  words: string
}

/**
 * This and the constants below are the shared beginnings of many lists. Standing in front, their
 * general words outlast the special ones of a category when the list is cut. These six and the
 * five of 笑脸表情 make 11, which leaves 11 places for an emoji's own names and occasions.
 */
const FACE = '表情 表情包 心情 情绪 聊天 头像'
const PEOPLE = '人 人类 角色 身份'
/**
 * 聊天 stands here and among the words of the faces, so hands and faces share it.
 */
const HAND = '手势 手 手掌 手部 动作 比划 聊天'
/**
 * Seven words; with the five of 哺乳动物 they make 12 and leave ten places for the names of the
 * animal.
 */
const ANIMAL = '动物 小动物 生物 自然 宠物 可爱 动物园'
const PLANT = '植物 自然 花草 园艺 浇水 绿色 养花 种植'
/**
 * The longest of these beginnings, with nine words. Fruit adds six, so only seven places remain
 * for names and occasions before the last words, such as 甜, are cut off.
 */
const FOOD = '食物 美食 吃 吃的 好吃 饮食 食品 餐饮 吃货'
/**
 * 旅行 and 出行 stand here and in the words for traffic, so places and vehicles share them.
 */
const PLACE = '地点 旅行 旅游 出行 风景 打卡地 假期'
const TRAFFIC = '交通 交通工具 出行 旅行 通勤 上班 路上 运输'
/**
 * Serves two categories: 运动, the people doing sport, who get 人 in front, and 体育运动, the things used
 * for it.
 */
const SPORT = '运动 体育 健身 锻炼 训练 减肥 强身健体 习惯'
const OBJECT = '物品 东西 用品 日常 生活'
/**
 * 键帽 adds 11 words to these six, so an emoji there has five places left before its category's
 * words are cut.
 */
const SIGN = '符号 标志 图标 标识 记号 提示'

/**
 * The order here is the order of the groups in emoji.json and, through it, of the lines in
 * keywords.txt. The two files match by position alone, so after any change here both must be made
 * again by the script. A new category needs a type, at least one published subgroup or an emoji in
 * `also`, and its words; an emoji newer than version 12 stays out even if it is named here.
 */
export const CATEGORIES: CategorySource[] = [
  { type: '笑脸表情', from: ['face-smiling'], words: `${FACE} 微笑 开心 快乐 愉快 好心情` },
  { type: '爱慕表情', from: ['face-affection'], words: `${FACE} 喜欢 爱 恋爱 爱心 甜蜜` },
  { type: '吐舌表情', from: ['face-tongue'], words: `${FACE} 吐舌头 调皮 淘气 搞笑 鬼脸` },
  { type: '手+脸', from: ['face-hand'], words: `${FACE} 手 捂嘴 思考 拥抱 动作 害羞 想一想` },
  { type: '中性或怀疑表情', from: ['face-neutral-skeptical'], words: `${FACE} 无语 冷漠 怀疑 尴尬 沉默` },
  { type: '困倦表情', from: ['face-sleepy'], words: `${FACE} 困 睡觉 休息 累 疲倦` },
  { type: '不适表情', from: ['face-unwell'], words: `${FACE} 生病 不舒服 难受 感冒 身体` },
  { type: '戴帽表情', from: ['face-hat'], words: `${FACE} 帽子 派对 庆祝 开心 聚会` },
  { type: '眼镜表情', from: ['face-glasses'], words: `${FACE} 眼镜 酷 聪明 书呆子` },
  { type: '担心表情', from: ['face-concerned'], words: `${FACE} 担心 难过 伤心 害怕 焦虑` },
  { type: '负面表情', from: ['face-negative'], words: `${FACE} 生气 愤怒 坏 讨厌 发火` },
  { type: '搞怪表情', from: ['face-costume'], words: `${FACE} 搞怪 恶搞 万圣节 怪物 好玩` },
  { type: '猫脸', from: ['cat-face'], words: `${FACE} 猫 猫咪 喵 动物 宠物` },
  { type: '猴脸', from: ['monkey-face'], words: `${FACE} 猴子 动物 非礼勿视 捂脸 害羞` },
  { type: '情感', from: ['heart', 'emotion'], also: '💣', words: '情感 感情 心情 情绪 表达 聊天 符号 心意 感受' },
  { type: '张开的手', from: ['hand-fingers-open'], words: `${HAND} 手指 五指 张开 打招呼` },
  { type: '部分手指伸开的手势', from: ['hand-fingers-partial'], words: `${HAND} 手指 比心 数字 摆手势` },
  {
    type: '单个手指伸开的手势',
    from: ['hand-single-finger'],
    also: '👍👎',
    words: `${HAND} 手指 指 方向 指示 这个`,
  },
  { type: '握拳的手势', from: ['hand-fingers-closed'], words: `${HAND} 拳头 握拳 加油 力量 努力` },
  { type: '双手手势', from: ['hands'], words: `${HAND} 双手 鼓掌 合作 感谢` },
  { type: '手和道具', from: ['hand-prop'], words: `${HAND} 双手 写字 自拍 美甲 拿着` },
  { type: '身体部位', from: ['body-parts'], words: '身体 身体部位 人体 器官 健康 医学 体检 保健 护理 人' },
  { type: '人脸', from: ['person'], words: `${PEOPLE} 人脸 脸 头像 家人 朋友 年龄 长相` },
  { type: '人物手势', from: ['person-gesture'], words: `${PEOPLE} 手势 动作 姿势 肢体语言` },
  { type: '人物职业', from: ['person-role'], words: `${PEOPLE} 职业 工作 上班 行业 职场 专业` },
  { type: '虚构人物', from: ['person-fantasy'], words: `${PEOPLE} 虚构 童话 神话 幻想 故事 魔法 动漫 传说` },
  { type: '人类活动', from: ['person-activity'], words: `${PEOPLE} 活动 动作 生活 日常 休闲 习惯` },
  { type: '运动', from: ['person-sport'], words: `人 ${SPORT} 比赛` },
  { type: '休息', from: ['person-resting'], words: `${PEOPLE} 休息 放松 睡觉 冥想 养生 安静` },
  { type: '家庭', from: ['family'], also: '👪', words: '人 家庭 家人 家 亲人 感情 爱 陪伴 幸福 伴侣 成员' },
  { type: '人物标志', from: ['person-symbol'], words: `${PEOPLE} 标志 用户 账号 头像 图标 人影 说话 联系人` },
  { type: '哺乳动物', from: ['animal-mammal'], words: `${ANIMAL} 哺乳动物 野生动物 毛茸茸 农场 生肖` },
  { type: '鸟类动物', from: ['animal-bird'], words: `${ANIMAL} 鸟 鸟类 飞禽 羽毛 翅膀` },
  { type: '两栖动物', from: ['animal-amphibian'], words: `${ANIMAL} 两栖动物 池塘 呱呱` },
  { type: '爬行动物', from: ['animal-reptile'], words: `${ANIMAL} 爬行动物 爬虫 冷血动物 鳞片 野生动物` },
  { type: '海洋动物', from: ['animal-marine'], words: `${ANIMAL} 海洋 大海 海洋动物 水族馆 水生` },
  { type: '虫类', from: ['animal-bug'], words: `${ANIMAL} 昆虫 虫子 虫 小虫 花园` },
  { type: '花朵', from: ['plant-flower'], words: `${PLANT} 花 花朵 鲜花 送花 春天 浪漫` },
  { type: '植物', from: ['plant-other'], words: `${PLANT} 叶子 森林 树木 环保 大自然` },
  { type: '水果', from: ['food-fruit'], words: `${FOOD} 水果 果子 新鲜 健康 维生素 甜` },
  { type: '蔬菜', from: ['food-vegetable'], also: '🍄', words: `${FOOD} 蔬菜 青菜 菜 素食 健康 买菜` },
  { type: '熟食', from: ['food-prepared'], words: `${FOOD} 熟食 做饭 早餐 午餐 晚餐` },
  { type: '亚洲食物', from: ['food-asian'], words: `${FOOD} 亚洲 中餐 日料 午餐 晚餐 小吃` },
  { type: '海鲜', from: ['food-marine'], also: '🦀🦞🦐🦑🦪', words: `${FOOD} 海鲜 水产 大海 海洋` },
  { type: '甜食', from: ['food-sweet'], words: `${FOOD} 甜食 甜品 零食 点心 下午茶 糖` },
  { type: '饮料', from: ['drink'], words: '饮料 喝 喝的 饮品 解渴 杯子 餐饮 聚会 下午茶 健康' },
  { type: '餐具', from: ['dishware'], words: '餐具 厨房 厨具 吃饭 做饭 用餐 餐厅 碗筷 家用 器皿' },
  { type: '地图', from: ['place-map'], words: `${PLACE} 地图 世界 地球 地理 导航 位置` },
  { type: '地形', from: ['place-geographic'], words: `${PLACE} 地形 自然 大自然 户外 地理 爬山` },
  { type: '建筑', from: ['place-building'], words: `${PLACE} 建筑 楼 房子 城市 大楼 场所` },
  { type: '宗教场所', from: ['place-religious'], words: `${PLACE} 宗教 信仰 建筑 祈福 祈祷` },
  { type: '其他地点', from: ['place-other'], words: `${PLACE} 场所 城市 游玩 景点 夜景` },
  { type: '陆地交通工具', from: ['transport-ground'], words: `${TRAFFIC} 陆地 车 车辆 开车` },
  { type: '水上交通工具', from: ['transport-water'], words: `${TRAFFIC} 水上 船 船只 大海 航行 坐船` },
  { type: '空中交通工具', from: ['transport-air'], words: `${TRAFFIC} 空中 天空 飞行 飞 航空 坐飞机` },
  { type: '旅馆', from: ['hotel'], words: `${PLACE} 酒店 旅馆 宾馆 住宿 入住` },
  { type: '时间', from: ['time'], words: '时间 时刻 钟表 时钟 钟 计时 几点 守时 提醒 日程 作息 倒计时' },
  { type: '天象与气候', from: ['sky-weather'], words: '天气 天象 气候 天空 自然 气象 天气预报 季节 温度 户外' },
  { type: '节日庆祝', from: ['event'], words: '节日 庆祝 庆典 派对 聚会 活动 纪念日 礼物 祝福 热闹 喜庆' },
  { type: '奖牌奖杯', from: ['award-medal'], words: '奖牌 奖杯 奖励 比赛 冠军 荣誉 第一名 胜利 成就 目标 优秀' },
  { type: '体育运动', from: ['sport'], words: `${SPORT} 比赛 球 球类 体育用品` },
  { type: '游戏', from: ['game'], also: '🧿', words: '游戏 玩 娱乐 玩具 休闲 好玩 桌游 消遣 童年 爱好 放松' },
  { type: '艺术与工艺', from: ['arts-crafts'], words: '艺术 工艺 手工 DIY 创作 爱好 兴趣 美术 文艺 才艺' },
  { type: '衣物', from: ['clothing'], words: '衣物 衣服 服装 穿搭 时尚 购物 打扮 穿戴 衣柜 配饰' },
  { type: '音响', from: ['sound'], words: '声音 音响 音量 听 播放 喇叭 响 通知 媒体' },
  { type: '音乐', from: ['music'], words: '音乐 听歌 唱歌 歌曲 旋律 声音 娱乐 爱好 播放 乐曲' },
  {
    type: '乐器',
    from: ['musical-instrument'],
    words: '乐器 音乐 演奏 弹琴 练琴 表演 乐队 爱好 才艺 学音乐 旋律 声音',
  },
  { type: '电话', from: ['phone'], words: '电话 通讯 通信 联系 手机 打电话 通话 数码 电子产品 沟通' },
  { type: '电脑相关', from: ['computer'], words: '电脑 计算机 数码 电子产品 科技 办公 工作 上网 设备 硬件' },
  { type: '光学与摄影', from: ['light-video'], words: '光学 摄影 拍照 影像 灯 光 照明 影视 拍摄 设备' },
  { type: '书籍纸张', from: ['book-paper'], words: '书 书籍 纸张 阅读 看书 读书 学习 学校 知识 文具 作业' },
  { type: '钱和资产', from: ['money'], also: '💱💲', words: '钱 资产 金钱 财富 理财 记账 存钱 消费 付款 工资 金融' },
  { type: '信件', from: ['mail'], words: '信件 信 邮件 邮局 快递 寄信 收件 通讯 包裹 消息' },
  { type: '笔', from: ['writing'], words: '笔 写字 书写 文具 写作 练字 画画 签名 笔记 学习 办公 作业' },
  { type: '办公', from: ['office'], words: '办公 文具 工作 上班 文件 资料 整理 办公室 学习 计划' },
  { type: '锁和钥匙', from: ['lock'], words: '锁 钥匙 安全 密码 隐私 保护 开锁 上锁 保密 防盗 门锁' },
  { type: '工具', from: ['tool'], also: '🔫', words: '工具 维修 修理 装修 DIY 五金 干活 机械 建造 手工' },
  { type: '科学', from: ['science'], words: '科学 实验 研究 科研 实验室 科技 学习 化学 生物 物理 知识' },
  { type: '医药', from: ['medical'], words: '医药 医疗 健康 医院 看病 治疗 生病 药 吃药 护理 急救' },
  { type: '家居', from: ['household'], words: '家居 家 家具 居家 家务 房间 日用品 生活 打扫 家用' },
  { type: '其他物品', from: ['other-object'], words: `${OBJECT} 其他 杂物 摆件 纪念 物件 器物` },
  { type: '地点标志', from: ['transport-sign'], words: `${SIGN} 地点 公共场所 指示牌 标牌 公共设施 指引` },
  { type: '警告标志', from: ['warning'], words: `${SIGN} 警告 禁止 注意 危险 安全 警示` },
  { type: '箭头符号', from: ['arrow'], words: `${SIGN} 箭头 方向 指向 指示 导航` },
  { type: '宗教标志', from: ['religion'], words: `${SIGN} 宗教 信仰 宗教符号 祈福 祈祷 文化` },
  { type: '十二星座标志', from: ['zodiac'], words: `${SIGN} 星座 十二星座 占星 运势 生日 星盘 星相` },
  { type: '视频播放符号', from: ['av-symbol'], words: `${SIGN} 播放 视频 音乐 按钮 按键 控制` },
  { type: '性别', from: ['gender'], words: `${SIGN} 性别 男女 生理 男性 女性 卫生间 人` },
  {
    type: '其他标志',
    from: ['math', 'punctuation', 'currency', 'other-symbol'],
    words: `${SIGN} 其他 标点 数学 按钮`,
  },
  { type: '键帽', from: ['keycap'], words: `${SIGN} 键帽 按键 数字 数 键盘 号码 序号 排名 编号 数学 计数` },
  { type: '字母和文字', from: ['alphanum'], words: `${SIGN} 字母 文字 按钮 字 英文 文本` },
  { type: '几何图形', from: ['geometric'], words: `${SIGN} 几何 图形 形状 颜色 色块 标记` },
  { type: '旗帜', from: ['flag'], words: '旗帜 旗 旗子 标志 符号 升旗 挥舞 比赛 象征 标记 飘扬' },
  {
    type: '国家与地区旗帜',
    from: ['country-flag'],
    words: '旗帜 国旗 国家 地区 世界 外国 海外 出国 旅行 旅游 留学 地理 各国 国际',
  },
]
