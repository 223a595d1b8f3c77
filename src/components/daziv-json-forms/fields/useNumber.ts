import { computed, ref, watch } from 'vue'
import { readNumber, readRange, validateValue } from '../numbers'
import { leaveOnEnter } from './leaveOnEnter'
import { type FieldEmit, type FieldProps, useField } from './useField'

type NumberType = 'slider' | 'numberbox'

/** A number in a range, which can be typed. `box` is for the box it is typed into. */
export function useNumber(props: FieldProps<NumberType>, emit: FieldEmit) {
  const { id, extra, frame, change } = useField(props, emit)

  const range = computed(() => readRange(extra.value))
  const value = computed(() => readNumber(props.data.value) || 0)
  const set = (number: number) => change(validateValue(number, range.value))

  /** Stays as the user typed it until the box is left or the value comes from elsewhere. */
  const typed = ref<string>()

  watch(value, (now) => {
    if (typed.value !== undefined && validateValue(readNumber(typed.value), range.value) !== now)
      typed.value = undefined
  })

  function type(event: Event) {
    typed.value = (event.target as HTMLInputElement).value
    const number = readNumber(typed.value)
    if (!Number.isNaN(number)) set(number)
  }

  const box = computed(() => ({
    id,
    value: typed.value ?? value.value,
    // Some keyboards for numbers have no minus sign.
    inputmode: range.value.min < 0 ? ('text' as const) : ('decimal' as const),
    enterkeyhint: 'done' as const,
    autocomplete: 'off',
    onInput: type,
    onKeydown: (event: KeyboardEvent) => event.key === 'Enter' && leaveOnEnter(event),
    onBlur: () => {
      typed.value = undefined
    },
  }))

  return { frame, range, value, set, box }
}
