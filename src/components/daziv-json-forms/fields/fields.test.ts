// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { pickResult } from '@/components/daziv-color-picker/colors'
import DazivColorPicker from '@/components/daziv-color-picker/daziv-color-picker.vue'
import DazivImageSelect from '@/components/daziv-image-select/daziv-image-select.vue'
import DazivJsonForms from '../daziv-json-forms.vue'
import type { FormFieldConfig } from '../types'

/** A form of one field as the server might send it, so the types promise nothing. */
async function build(field: object) {
  // The form gets this very object, so `record` shows what is written into it later.
  const record = { key: 'it', ...field } as FormFieldConfig
  const form = mount(DazivJsonForms, { props: { formData: [record] } })
  await flushPromises()
  return { form, record }
}

test.each([
  ['rgba', 'rgba(0, 0, 0, 1)', 'rgba(255, 0, 10, 0.5)'],
  ['hex', '#000000', '#ff000a'],
  ['string', '#000000', '#ff000a'],
])('a colour of the form %s shows %s until one is picked, then %s', async (varType, shown, picked) => {
  const { form, record } = await build({ type: 'color', value: '', extra: { varType } })
  // The black shown for an empty value is only for display; the record must stay empty until the
  // user picks.
  expect([form.get('button span').text(), record.value]).toEqual([shown, ''])
  await form.get('button').trigger('click')
  // The picker is loaded separately after the form, and flushPromises need not outlast that
  // import, so its appearance is polled for.
  await expect.poll(() => form.findComponent(DazivColorPicker).exists()).toBe(true)
  // The half opacity survives only in the rgba form. The channel 10 becomes "0a", with its leading
  // zero.
  form.findComponent(DazivColorPicker).vm.$emit('confirm', pickResult([255, 0, 10], 0.5))
  expect(record.value).toBe(picked)
})

// The limit decides the kind of value: a single text for one picture, a list for more. An empty
// value of the other kind is converted in the record, and other values stay as they came, though
// only non-empty texts reach the picker.
test.each([
  [1, [], '', []],
  [3, '', [], []],
  [3, ['a', '', 7], ['a', '', 7], ['a']],
  [1, 'a', 'a', ['a']],
  [1, undefined, undefined, []],
])('a field for at most %j pictures holds %j as %j', async (limit, value, held, images) => {
  const { form, record } = await build({ type: 'image', value, extra: { limit } })
  expect(record.value).toEqual(held)
  const select = form.getComponent(DazivImageSelect)
  expect(select.props('images')).toEqual(images)
  select.vm.$emit('change', ['b'])
  // The picker tells a list in either case, and a field for one picture unwraps it.
  expect(record.value).toEqual(limit > 1 ? ['b'] : 'b')
})

test('a picture is chosen by its value, in the strip and from the sheet', async () => {
  const options = [{ value: 'abc', text: '甲', image: '' }, { value: 2 }]
  // The value is the text "2" and the option the number 2, yet they must match.
  const strip = await build({ type: 'image-option', value: '2', extra: { varType: 'number', options } })
  const [first, second] = strip.form.findAll('[role=radio]')
  expect([first, second].map((one) => one.attributes('aria-checked'))).toEqual(['false', 'true'])
  await first.trigger('click')
  // With `varType` "number", the option "abc" can't be read as a number and is written as 0.
  expect(strip.record.value).toBe(0)

  const { form, record } = await build({ type: 'image-option', extra: { displayType: 'popup', options } })
  expect(form.get('button span').text()).toBe('请选择')
  await form.get('button').trigger('click')
  await form.findAll('[role=radio]')[1].trigger('click')
  // Without `varType`, the option's number 2 is written as text.
  expect([record.value, form.get('button span').text()]).toEqual(['2', '已选择'])
})
