import type { InjectionKey, Ref } from 'vue'

/** Where a page's popups are drawn: above all of its content and the tab bar, shown and hidden with the page. */
export const POPUP_LAYER: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('popup layer')
