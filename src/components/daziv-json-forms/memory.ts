import { storage } from '@/platform/storage'
import { readNumber, validateValue } from './numbers'
import type { FieldOf, FieldValue, FormFieldChange, FormFieldConfig, FormFieldType } from './types'

const asText = (entry: unknown) => (typeof entry === 'string' ? entry : undefined)
const asList = (entry: unknown) => (Array.isArray(entry) ? entry : undefined)

const asNumber = (entry: unknown) => {
  const number = readNumber(entry)
  return Number.isNaN(number) ? undefined : number
}

const inRange = (entry: unknown, { extra }: FieldOf<'slider' | 'numberbox'>) => {
  const number = asNumber(entry)
  return number === undefined ? undefined : validateValue(number, extra ?? {})
}

const asOption = (entry: unknown, { extra }: FieldOf<'radio' | 'image-option'>) =>
  extra?.varType === 'number' ? asNumber(entry) : asText(entry)

/**
 * What a remembered entry gives a field; undefined when it is of another kind. Pictures and files are missing here: their
 * paths end with the app.
 */
const RECALL: { [Type in FormFieldType]?: (entry: unknown, field: FieldOf<Type>) => FieldValue<Type> | undefined } = {
  input: asText,
  textarea: asText,
  switch: (entry) => (typeof entry === 'boolean' ? entry : undefined),
  slider: inRange,
  numberbox: inRange,
  color: asText,
  radio: asOption,
  datetime: asText,
  multiselect: asList,
  select: (entry) => (typeof entry === 'number' ? entry : asText(entry)),
  font: asText,
  region: asText,
  calendar: asText,
  tags: asList,
  gradient: (entry, { value, extra }) =>
    value ? undefined : /^(hex|rgb)$/.test(extra?.varType ?? 'css') ? asList(entry) : asText(entry),
  icon: (entry, { value }) => (value ? undefined : asText(entry)),
  'image-option': asOption,
}

const storageKey = ({ key }: FormFieldConfig, keyName: string) => `${keyName}_${key}`

/** Writes a value into its field, and remembers it where the field asks for that. */
export function setValue(field: FormFieldConfig, keyName: string, value: unknown): void {
  field.value = value as FormFieldConfig['value']
  if (!field.isSave || !RECALL[field.type]) return
  const isOption = field.type === 'radio' || field.type === 'image-option'
  void storage.set(storageKey(field, keyName), isOption ? String(value) : value)
}

/** Gives a field what the user last chose for it. Answers the change, when there is any. */
export function recallValue(field: FormFieldConfig, index: number, keyName: string): FormFieldChange | undefined {
  if (!field.isSave) return
  const recall = RECALL[field.type] as ((entry: unknown, field: FormFieldConfig) => FieldValue | undefined) | undefined
  const value = recall?.(storage.get(storageKey(field, keyName)), field)
  if (value === undefined) return
  setValue(field, keyName, value)
  return { index, key: field.key, value }
}
