// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { FormFieldConfig } from '@/components/daziv-json-forms/types'
import { storage } from '@/platform/storage'
import ToolSettingsForm from './ToolSettingsForm.vue'

test('a tool hears of what was remembered once, before its panel opens', async () => {
  // The key is the form's `keyName`, an underscore and the key of the field. The stored false
  // differs from the configured true, so the event shows which of them won.
  await storage.set('timer_settings_sound', false)
  const formConfig: FormFieldConfig[] = [{ key: 'sound', type: 'switch', value: true, isSave: true }]
  const panel = mount(ToolSettingsForm, { props: { formConfig, keyName: 'timer_settings' } })
  await flushPromises()
  expect(panel.emitted('change')).toEqual([[{ index: 0, key: 'sound', value: false }]])

  // A preset, which isn't remembered.
  formConfig[0].value = true
  // Opening the panel must not read the storage over the value just set: the switch shows true
  // although false is still stored, and no second change is emitted.
  panel.vm.showConfigModel()
  await flushPromises()
  expect(panel.get<HTMLInputElement>('[role=switch]').element.checked).toBe(true)
  expect(panel.emitted('change')).toHaveLength(1)
})
