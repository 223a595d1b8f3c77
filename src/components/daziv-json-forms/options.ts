import type { FieldOption } from './types'

/** Options from the server may miss, and so may their texts and values. */
export const readOptions = <Option extends FieldOption>(options: Option[] | undefined): Option[] =>
  Array.isArray(options)
    ? options.map((option) => ({ ...option, text: option?.text ?? '', value: option?.value ?? '' }))
    : []

/** A number is the same option as its text. */
export const isSameOption = (value: unknown, option: FieldOption) =>
  value != null && String(value) === String(option.value)
