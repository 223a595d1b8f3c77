import type { Config, DOMPurify } from 'dompurify'
import { shallowRef } from 'vue'

/** Text, tables and pictures; nothing that asks for input or changes how the app looks. */
const RULES: Config = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'],
}

const purifier = shallowRef<DOMPurify>()

export async function loadPurifier() {
  const loaded = await import('dompurify').catch((error) => console.warn('[SafeHtml] cannot load', error))
  if (!loaded || purifier.value) return
  const purify = loaded.default
  purify.addHook('afterSanitizeAttributes', (element) => {
    if (element.tagName === 'IMG') element.setAttribute('loading', 'lazy')
  })
  purifier.value = purify
}

/** "" until the purifier is there. */
export const cleanHtml = (html: string) => purifier.value?.sanitize(html, RULES) ?? ''
