// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import DazivJsonForms from './daziv-json-forms.vue'
import type { FormFieldChange, FormFieldConfig } from './types'

/** Forms as the server might send them, so the types promise nothing. */
async function build(fields: unknown[], keyName = 'tool_7') {
  // The same array goes to the form and back to the test, which can so see what the form writes
  // into the records.
  const formData = fields as FormFieldConfig[]
  const form = mount(DazivJsonForms, { props: { formData, keyName } })
  await flushPromises()
  // A function, because the list of emitted events grows while a test runs.
  const changes = () => (form.emitted('change') ?? []).map(([change]) => change as FormFieldChange)
  return { form, formData, changes }
}

// Each row has a field, the entry in storage and the value taken from it. Undefined stands for an
// entry of the wrong kind, which must cause no change. A number out of range is still taken, at
// the nearest limit: 5000 becomes 3000.
test.each([
  [{ type: 'switch', value: true }, false, false],
  [{ type: 'switch', value: true }, 'no', undefined],
  [{ type: 'slider', extra: { min: 100, max: 3000, step: 100 } }, 5000, 3000],
  [{ type: 'numberbox', extra: { step: 0.1 } }, 'abc', undefined],
  [{ type: 'radio', extra: { varType: 'number' } }, '1', 1],
  [{ type: 'radio', extra: { varType: 'number' } }, 'abc', undefined],
  [{ type: 'radio' }, '1', '1'],
  [{ type: 'select', value: 1 }, 5, 5],
  [{ type: 'tags' }, 'a', undefined],
  [{ type: 'input', extra: null, condition: false }, 'hidden', 'hidden'],
])('%j takes the remembered %j as %j', async (field, remembered, taken) => {
  // The entry has to be there before the form is built, as that is when it is recalled. Its name
  // joins `keyName` and the field's key.
  await storage.set('tool_7_size', remembered)
  const { formData, changes } = await build([{ key: 'size', isSave: true, ...field }])
  expect(changes()).toEqual(taken === undefined ? [] : [{ index: 0, key: 'size', value: taken }])
  // With nothing taken, the record must keep the value it came with.
  expect(formData[0].value).toBe(taken ?? (field as { value?: unknown }).value)
  await storage.remove('tool_7_size')
})

test('every change is written into the record, remembered where asked for, and told', async () => {
  const { form, formData, changes } = await build([
    { key: 'mode', type: 'radio', isSave: true, extra: { varType: 'number', options: [{ value: 0 }, { value: 1 }] } },
    { key: 'note', type: 'input' },
  ])
  await form.findAll('[type=radio]')[1].setValue()
  // The text box has no `type` attribute, which tells it from the radio buttons.
  await form.get('input:not([type])').setValue('text')
  expect(formData.map(({ value }) => value)).toEqual([1, 'text'])
  expect(changes().map(({ value }) => value)).toEqual([1, 'text'])
  // The choice is the number 1 in the record but the text "1" in storage, since setValue stores
  // options as text; recalling turns it back by `varType`. The note lacks `isSave` and leaves no
  // entry.
  expect([storage.get('tool_7_mode'), storage.get('tool_7_note')]).toEqual(['1', undefined])
})

test("hidden and unknown fields count in the form's data, under whatever key", async () => {
  const { form } = await build([
    { key: '__proto__', type: 'input', value: 'safe', condition: false },
    { key: 'twice', type: 'switch', value: true },
    { key: 'twice', type: 'constructor', value: 'last' },
    { key: 'go', type: 'button' },
  ])
  expect(form.findAll('input, button')).toHaveLength(3)
  // The later of two equal keys gives the value but keeps the first one's place. "__proto__" must
  // become a property of its own: a plain assignment would go to the prototype setter and the key
  // would be missing from the JSON.
  expect(JSON.stringify(form.vm.getFormData())).toBe('{"__proto__":"safe","twice":"last"}')
  await form.get('button').trigger('click')
  // The index is the place among all records, so the hidden field and the one of unknown type are
  // counted.
  expect(form.emitted('submit')).toEqual([[{ index: 3, key: 'go', type: 'button', action: 'submit' }]])
})

test('a number box keeps what is typed until it is left, and steps by small steps', async () => {
  const { form, formData } = await build([{ key: 'n', type: 'numberbox', value: 1.5, extra: { max: 9, step: 0.01 } }])
  const box = form.get('input')
  await form.get('[aria-label=增加]').trigger('click')
  expect(formData[0].value).toBe(1.51)
  await box.setValue('12')
  // The record gets the limit of 9 at once, while the box still shows the typed 12; correcting it
  // during typing would disturb the user.
  expect([formData[0].value, box.element.value]).toEqual([9, '12'])
  await box.trigger('blur')
  expect(box.element.value).toBe('9')
  await box.setValue('abc')
  await box.trigger('blur')
  // "abc" gives no number, so the record keeps 9 and leaving the box brings that back.
  expect([formData[0].value, box.element.value]).toEqual([9, '9'])
})

test('tags are refused with a reason, and too few of them stay marked', async () => {
  const { form, formData } = await build([
    {
      key: 'tags',
      type: 'tags',
      value: ['a'],
      extra: { minCount: 1, maxCount: 2, tagMaxLength: 3, defaultOptions: ['b'] },
    },
  ])
  // Answers the message shown after the attempt, or an empty text when the tag was accepted.
  const add = async (tag: string) => {
    await form.get('input').setValue(tag)
    await form.get('form').trigger('submit')
    return form.find('[role=alert]').exists() ? form.get('[role=alert]').text() : ''
  }
  expect(await add('abcd')).toBe('标签最多只能3个字符')
  expect(await add('a')).toBe('该标签已存在')
  // The leading space is the wide one of Chinese keyboards; it is trimmed as well, so the list
  // gets a plain "c".
  expect(await add('　c ')).toBe('')
  // A suggested tag is bound by the same maximum: "a" and "c" already make two.
  await form.get('[aria-label=添加b]').trigger('click')
  expect(form.get('[role=alert]').text()).toBe('最多只能添加2个标签')
  expect(formData[0].value).toEqual(['a', 'c'])
  await form.get('[aria-label=删除a]').trigger('click')
  await form.get('[aria-label=删除c]').trigger('click')
  // Falling below the minimum doesn't block the removal; it only brings up the message.
  expect(form.get('[role=alert]').text()).toBe('至少需要添加1个标签')
})
