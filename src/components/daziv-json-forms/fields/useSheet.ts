import { type Component, nextTick, shallowRef, useTemplateRef } from 'vue'
import { showTip } from '@/common/tip'

/**
 * For a picker that is loaded when the user first asks for it. It stands inside the frame as
 * `<component :is="sheet" ref="sheet" @confirm="…" />` and opens by `(await loadSheet())?.show()`.
 */
export function useSheet<Sheet extends Component & (new () => unknown)>(load: () => Promise<{ default: Sheet }>) {
  const sheet = shallowRef<Sheet>()
  const instance = useTemplateRef<InstanceType<Sheet>>('sheet')

  async function loadSheet() {
    try {
      sheet.value ??= (await load()).default
    } catch {
      showTip('加载失败，请重试')
      return null
    }
    await nextTick()
    return instance.value
  }

  return { sheet, loadSheet }
}
