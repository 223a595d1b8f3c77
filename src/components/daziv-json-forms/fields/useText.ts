/*
 * Supplies a text field with the bindings of its box and of the frame that shows its error. Typing
 * passes the text on unchecked; leaving the box checks the length of the value in the record.
 */
import { computed, ref } from 'vue'
import { readNumber } from '../numbers'
import { type FieldEmit, type FieldProps, useField } from './useField'

type TextType = 'input' | 'textarea'

/** A text whose length is checked when its box is left. `box` is for the box itself. */
export function useText(props: FieldProps<TextType>, emit: FieldEmit) {
  const { id, extra, frame, change } = useField(props, emit)
  const error = ref('')

  // Zero, negative numbers and NaN mean no limit, as both uses ask for more than 0.
  const maxLength = computed(() => readNumber(extra.value.maxLength))

  function validate() {
    // Length counts UTF-16 units, so many emoji count as two.
    const { length } = props.data.value ?? ''
    const min = readNumber(extra.value.minLength)
    if (length < min) error.value = `输入内容不能少于${min}个字符`
    else if (maxLength.value > 0 && length > maxLength.value) error.value = `输入内容不能超过${maxLength.value}个字符`
    else error.value = ''
  }

  const box = computed(() => ({
    id,
    value: props.data.value,
    placeholder: extra.value.placeholder,
    maxlength: maxLength.value > 0 ? maxLength.value : undefined,
    autocomplete: 'off',
    autocapitalize: 'off',
    onInput: (event: Event) => change((event.target as HTMLInputElement).value),
    onBlur: validate,
  }))

  return {
    box,
    frame: computed(() => ({ ...frame.value, showError: !!error.value, errorMessage: error.value })),
  }
}
