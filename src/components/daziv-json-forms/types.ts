import type { HTMLAttributes } from 'vue'
import type { MomentFormat } from '../daziv-datetime-picker/moments'

export interface FieldOption<Value = string | number> {
  text: string
  value: Value
}

export interface ImageOption extends FieldOption {
  image: string
}

export interface PickedFile {
  path: string
  /** With its extension. */
  name: string
  /** In bytes. */
  size: number
  /** The MIME type. */
  type: string
}

interface NumberRange {
  min?: number
  max?: number
  step?: number
}

interface TextLength {
  minLength?: number
  /** -1: no limit. */
  maxLength?: number
  placeholder?: string
}

/** Lengths are in units of which 750 span the screen's width. */
export interface SectionTitle {
  show?: boolean
  name?: string
  marginTop?: number
  marginBottom?: number
  fontSize?: number
  color?: string
  fontWeight?: string
  showLine?: boolean
  lineColor?: string
  lineHeight?: number
  background?: string
  padding?: string
}

/** What each type of field holds, and its options. */
interface FieldTypes {
  input: { value: string; extra: TextLength & { inputmode?: HTMLAttributes['inputmode'] } }
  textarea: { value: string; extra: TextLength }
  switch: { value: boolean; extra: { varType?: 'boolean' } }
  slider: {
    value: number
    extra: NumberRange & {
      activeColor?: string
      sliderBackgroundColor?: string
      blockColor?: string
      /** In px. */
      blockSize?: number
    }
  }
  numberbox: { value: number; extra: NumberRange & { unit?: string } }
  color: { value: string; extra: { varType?: 'hex' | 'rgba' } }
  radio: {
    value: string | number
    extra: {
      options?: FieldOption[]
      varType?: 'string' | 'number'
      radioColor?: string
      layoutDirection?: 'vertical' | 'horizontal'
    }
  }
  datetime: { value: string; extra: { format?: MomentFormat; placeholder?: string } }
  multiselect: { value: (string | number)[]; extra: { options?: FieldOption[]; placeholder?: string } }
  image: {
    value: string | string[]
    extra: {
      limit?: number
      columnCount?: number
      sourceType?: ('album' | 'camera')[]
      sizeType?: ('original' | 'compressed')[]
    }
  }
  file: {
    value: PickedFile | PickedFile[] | ''
    extra: {
      limit?: number
      /** As in a file field: ".json,text/plain". */
      accept?: string
    }
  }
  select: {
    value: string | number
    extra: { options?: FieldOption[]; placeholder?: string; varType?: 'string' | 'number' }
  }
  font: { value: string; extra: { placeholder?: string; varType?: 'string' } }
  region: { value: string; extra: { placeholder?: string } }
  calendar: { value: string; extra: { placeholder?: string } }
  tags: {
    value: string[]
    extra: {
      tagMinLength?: number
      tagMaxLength?: number
      /** How many tags; `minLength` and `maxLength` count when these are absent. -1: no limit. */
      minCount?: number
      maxCount?: number
      minLength?: number
      maxLength?: number
      placeholder?: string
      /** Offered for quick adding. */
      defaultOptions?: string[]
    }
  }
  gradient: { value: string | string[]; extra: { varType?: 'css' | 'cssValue' | 'hex' | 'rgb' } }
  icon: { value: string; extra: object }
  'image-option': {
    value: string | number
    extra: {
      options?: ImageOption[]
      varType?: 'string' | 'number'
      /** "inline" is a strip in the form, "popup" a row that opens all pictures. */
      displayType?: 'inline' | 'popup'
      placeholder?: string
      popupTitle?: string
    }
  }
  button: {
    value: undefined
    extra: { text?: string; color?: string; size?: 'default' | 'small' | 'large'; nextTitle?: SectionTitle }
  }
}

export type FormFieldType = keyof FieldTypes

export type FieldValue<Type extends FormFieldType = FormFieldType> = FieldTypes[Type]['value']

export type FieldExtra<Type extends FormFieldType = FormFieldType> = FieldTypes[Type]['extra'] & { tip?: string }

export type ConditionOperator =
  | ''
  | '='
  | '!='
  | '>'
  | '<'
  | '>='
  | '<='
  | 'in'
  | 'not in'
  | 'before'
  | 'after'
  | 'sameDay'
  | 'sameHour'
  | 'beforeDays'
  | 'afterDays'
  | 'beforeOutDays'
  | 'afterOutDays'
  | 'aroundDay'
  | 'notAroundDay'

/** Compares the value of another field of the form. */
export interface SingleCondition {
  field: string
  value: string | number | boolean | (string | number)[]
  operator: ConditionOperator
}

/** A list holds when all of its conditions hold; a number holds when it is 1. */
export type FormCondition =
  boolean | number | SingleCondition | SingleCondition[] | { and: SingleCondition[] } | { or: SingleCondition[] }

export interface FieldOf<Type extends FormFieldType> {
  /** Names the value in the form's data. */
  key: string
  /** The label. */
  name?: string
  type: Type
  /** The initial value; the form writes every change into it. */
  value?: FieldValue<Type>
  /** Remembers the value on this device, for the next time the form is built. */
  isSave?: boolean
  /** When the field shows; always without one. */
  condition?: FormCondition | null
  extra?: FieldExtra<Type>
}

/** One field of a form, as tools write it and the server sends it. */
export type FormFieldConfig = { [Type in FormFieldType]: FieldOf<Type> }[FormFieldType]

export interface FormFieldChange {
  /** The field's place in the form. */
  index: number
  key: string
  /** A pressed button sends none. */
  value?: unknown
  type?: 'button'
  action?: 'submit'
}
