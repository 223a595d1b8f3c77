// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import VxInputDialog from './vx-input-dialog.vue'

test('only a text of the asked length is confirmed, with what the caller gave along', async () => {
  const dialog = mount(VxInputDialog)
  // Answers the confirmations so far, so an unchanged number means that the text was refused.
  const enter = async (text: string) => {
    await dialog.get('input').setValue(text)
    await dialog.get('form').trigger('submit')
    return dialog.emitted('confirm')?.length ?? 0
  }

  const extra = { id: 7, tags: ['a'] }
  await dialog.vm.show({ title: '账号', btn: '保存', tip: '4~6个字符', min: 4, max: 6, extra })
  // Changed after show, yet both events below carry only 'a': the dialog works on its own copy.
  extra.tags.push('b')
  expect(await enter('abc')).toBe(0)
  expect(await enter('abcdefg')).toBe(0)
  expect(await enter('abcd')).toBe(1)
  expect(dialog.find('input').exists()).toBe(false)

  // What is left out here fares differently: the title and extra of the last call stay, the tip
  // goes.
  await dialog.vm.show({ min: 0, keyword: '旧名' })
  expect(dialog.text()).toContain('账号')
  expect(dialog.text()).not.toContain('4~6个字符')
  expect(dialog.get('input').element.value).toBe('旧名')
  // Still the one from before: an empty text is refused even with a minimum of 0.
  expect(await enter('')).toBe(1)
  expect(await enter(' x ')).toBe(2)
  expect(dialog.emitted('confirm')).toEqual([
    [{ extra: { id: 7, tags: ['a'] }, value: 'abcd' }],
    [{ extra: { id: 7, tags: ['a'] }, value: ' x ' }],
  ])
})
