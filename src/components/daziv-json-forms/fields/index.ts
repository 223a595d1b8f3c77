import type { Component } from 'vue'
import type { FormFieldType } from '../types'
import DazivFormRegion from './daziv-form-region.vue'
import DazivFormSwitch from './daziv-form-switch.vue'

/** The component of each type. They are light: the sheets they open are loaded when the user first asks for one. */
const FIELDS: Partial<Record<FormFieldType, Component>> = {
  switch: DazivFormSwitch,
  region: DazivFormRegion,
}

/** The server may send any text as a type. */
export const fieldComponent = (type: string) =>
  Object.hasOwn(FIELDS, type) ? FIELDS[type as FormFieldType] : undefined
