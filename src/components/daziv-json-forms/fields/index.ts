import type { Component } from 'vue'
import type { FormFieldType } from '../types'
import DazivFormButton from './daziv-form-button.vue'
import DazivFormCalendar from './daziv-form-calendar.vue'
import DazivFormColor from './daziv-form-color.vue'
import DazivFormDatetime from './daziv-form-datetime.vue'
import DazivFormFile from './daziv-form-file.vue'
import DazivFormFont from './daziv-form-font.vue'
import DazivFormGradient from './daziv-form-gradient.vue'
import DazivFormIcon from './daziv-form-icon.vue'
import DazivFormImage from './daziv-form-image.vue'
import DazivFormImageOption from './daziv-form-image-option.vue'
import DazivFormInput from './daziv-form-input.vue'
import DazivFormMultiselect from './daziv-form-multiselect.vue'
import DazivFormNumberbox from './daziv-form-numberbox.vue'
import DazivFormRadio from './daziv-form-radio.vue'
import DazivFormRegion from './daziv-form-region.vue'
import DazivFormSelect from './daziv-form-select.vue'
import DazivFormSlider from './daziv-form-slider.vue'
import DazivFormSwitch from './daziv-form-switch.vue'
import DazivFormTags from './daziv-form-tags.vue'
import DazivFormTextarea from './daziv-form-textarea.vue'

/** The component of each type. They are light: the sheets they open are loaded after the form. */
const FIELDS: Record<FormFieldType, Component> = {
  input: DazivFormInput,
  textarea: DazivFormTextarea,
  switch: DazivFormSwitch,
  slider: DazivFormSlider,
  numberbox: DazivFormNumberbox,
  color: DazivFormColor,
  radio: DazivFormRadio,
  datetime: DazivFormDatetime,
  multiselect: DazivFormMultiselect,
  image: DazivFormImage,
  file: DazivFormFile,
  select: DazivFormSelect,
  font: DazivFormFont,
  region: DazivFormRegion,
  calendar: DazivFormCalendar,
  tags: DazivFormTags,
  gradient: DazivFormGradient,
  icon: DazivFormIcon,
  'image-option': DazivFormImageOption,
  button: DazivFormButton,
}

/** The server may send any text as a type. */
export const fieldComponent = (type: string) =>
  Object.hasOwn(FIELDS, type) ? FIELDS[type as FormFieldType] : undefined
