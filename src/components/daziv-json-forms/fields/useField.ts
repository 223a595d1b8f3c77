import { computed, useId } from 'vue'
import type { FieldExtra, FieldOf, FieldValue, FormFieldChange, FormFieldType } from '../types'

/** What every field is given: its record, always with the current value, and the record's place in the form. */
export interface FieldProps<Type extends FormFieldType> {
  data: FieldOf<Type>
  index: number
}

/** What every field tells. The form writes the value into the record, remembers it and passes the change on. */
export interface FieldEvents {
  change: [change: FormFieldChange]
}

export type FieldEmit = (event: 'change', change: FormFieldChange) => void

/** Options from the server may be missing or null. */
function readExtra<Type extends FormFieldType>(extra: FieldExtra<Type> | null | undefined) {
  const given = Object.entries(extra ?? {}).filter(([, value]) => value !== null)
  return Object.fromEntries(given) as Partial<FieldExtra<Type>>
}

/** What all fields share. `frame` is for their `daziv-form-container`, `id` for the control that its label names. */
export function useField<Type extends FormFieldType>(props: FieldProps<Type>, emit: FieldEmit) {
  const id = useId()
  const extra = computed(() => readExtra(props.data.extra))
  const frame = computed(() => ({
    label: props.data.name,
    classkey: props.data.key,
    tip: extra.value.tip,
    controlId: id,
  }))

  const change = (value: FieldValue<Type>) => emit('change', { index: props.index, key: props.data.key, value })

  return { id, extra, frame, change }
}
