import { h } from 'vue'
import DialogHost, { type DialogLoader } from './DialogHost.vue'
import { mountAbove } from './mount.ts'

/**
 * Shows a dialog that is loaded on its first use, and settles with its answer. A dismissal, a back press and a failure to
 * load settle with `cancelled`. Touches stay off the page from the first moment.
 */
export const ask = <Answer>(load: DialogLoader, options: object, cancelled: Answer) =>
  new Promise<Answer>((settle) => {
    const takeAway = mountAbove(() =>
      h(DialogHost, {
        load,
        options,
        onAnswer: (value) => settle(value as Answer),
        onCancel: () => settle(cancelled),
        onClosed: () => takeAway(),
      }),
    )
  })
