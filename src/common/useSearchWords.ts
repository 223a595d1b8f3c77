import { onScopeDispose, ref } from 'vue'

/** What a search field's text is searched for: after a pause in typing (in ms), at once when submitted or emptied. */
export function useSearchWords(pause: number) {
  const keyword = ref('')
  let timer: ReturnType<typeof setTimeout> | undefined

  function submit(text: string): void {
    clearTimeout(timer)
    keyword.value = text
  }

  function type(text: string): void {
    clearTimeout(timer)
    if (text) timer = setTimeout(submit, pause, text)
    else submit('')
  }

  onScopeDispose(() => clearTimeout(timer))
  return { keyword, type, submit }
}
