import { type Component, nextTick, shallowRef, useTemplateRef } from 'vue'
import { showTip } from '@/common/tip'
import { onIdle } from '@/platform/idle'

/**
 * For a picker that is loaded once its form stands, so that the form does not wait for it. It stands inside the frame as
 * `<component :is="sheet" ref="sheet" @confirm="…" />` and opens by `(await loadSheet())?.show()`.
 */
export function useSheet<Sheet extends Component & (new () => unknown)>(load: () => Promise<{ default: Sheet }>) {
  const sheet = shallowRef<Sheet>()
  const instance = useTemplateRef<InstanceType<Sheet>>('sheet')

  async function prepare() {
    sheet.value ??= (await load().catch(() => undefined))?.default
  }

  async function loadSheet() {
    await prepare()
    if (!sheet.value) showTip('加载失败，请重试')
    await nextTick()
    return instance.value
  }

  onIdle(prepare)

  return { sheet, loadSheet }
}
