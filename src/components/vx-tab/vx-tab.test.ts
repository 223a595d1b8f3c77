// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import VxTab, { type TabItem } from './vx-tab.vue'

const NAMES = ['全部', '图片', '视频']
/**
 * The second tab has no value, so its label stands for it. The third has the value 0, which is
 * falsy and also the position of the first tab.
 */
const KINDS = [{ label: '最新', value: 'new' }, { label: '最热' }, { label: '随机', value: 0 }]

test.each<[string, TabItem[], string | number, string | number | undefined, string]>([
  ['a value', NAMES, '图片', undefined, '图片'],
  ['a position', NAMES, 1, undefined, '图片'],
  ['the model before the active tab', NAMES, 0, 2, '视频'],
  ['a label without a value', KINDS, '最热', undefined, '最热'],
  ['a value that is also the position of another tab', KINDS, 0, undefined, '随机'],
  ['a value no tab has', NAMES, '1', undefined, ''],
])('%s marks one tab at most', (_, tabs, activeTab, modelValue, marked) => {
  const active = mount(VxTab, { props: { tabs, activeTab, modelValue } }).findAll('[aria-selected="true"]')
  // Joining the texts makes a second marked tab fail the test, and no marked tab gives the empty
  // string.
  expect(active.map((tab) => tab.text()).join()).toBe(marked)
})

test('a tap tells value and position, also on the active tab', async () => {
  // The active tab stays new throughout, as nothing feeds the events back into the props.
  const bar = mount(VxTab, { props: { tabs: KINDS, activeTab: 'new' } })
  for (const tab of bar.findAll('button')) await tab.trigger('click')
  expect(bar.emitted('tab-change')).toEqual([
    ['new', 0],
    ['最热', 1],
    [0, 2],
  ])
  expect(bar.emitted('update:modelValue')).toEqual([['new'], ['最热'], [0]])
})
