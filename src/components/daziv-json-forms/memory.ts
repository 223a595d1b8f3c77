import { storage } from '@/platform/storage'
import { readNumber, validateValue } from './numbers'
import type { FieldOf, FieldValue, FormFieldConfig, FormFieldType } from './types'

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

/** What the field held when the user last changed it; undefined when nothing fitting is remembered. */
export function recallValue(field: FormFieldConfig, keyName: string): FieldValue | undefined {
  const recall = RECALL[field.type] as ((entry: unknown, field: FormFieldConfig) => FieldValue | undefined) | undefined
  return field.isSave ? recall?.(storage.get(storageKey(field, keyName)), field) : undefined
}

export function rememberValue(field: FormFieldConfig, keyName: string, value: unknown): void {
  if (!field.isSave || !RECALL[field.type]) return
  const isOption = field.type === 'radio' || field.type === 'image-option'
  void storage.set(storageKey(field, keyName), isOption ? String(value) : value)
}
