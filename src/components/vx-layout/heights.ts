import type { InjectionKey, Ref } from 'vue'

/** Offered to everything inside a frame, in px; they follow the window and the keyboard. */
export const layoutContentHeight: InjectionKey<Ref<number>> = Symbol('layoutContentHeight')
export const layoutStatusBarHeight: InjectionKey<Ref<number>> = Symbol('layoutStatusBarHeight')
export const layoutNavBarHeight: InjectionKey<Ref<number>> = Symbol('layoutNavBarHeight')
