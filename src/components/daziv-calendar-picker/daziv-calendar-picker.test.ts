// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { LunarDayInfo } from '@/common/lunar'
import { toast } from '@/platform/dialogs'
import DazivCalendarPicker from './daziv-calendar-picker.vue'

// The module is mocked automatically, so `toast` shows nothing and only records its calls.
vi.mock('@/platform/dialogs')

beforeEach(() => {
  // Month 4 is May. Half past midnight tells local days from UTC ones wherever the local clock is
  // ahead. Only Date is faked, so real timers go on working.
  vi.useFakeTimers({ now: new Date(2024, 4, 3, 0, 30), toFake: ['Date'] })
})

async function openPicker(firstDate?: string, initialDate?: string) {
  const picker = mount(DazivCalendarPicker, { props: { initialDate }, global: { stubs: { transition: true } } })
  // Finds a button by its whole text or its label; when there is none, nothing is clicked and no
  // error is raised.
  const press = (text: string) =>
    picker
      .findAll('button')
      .find((button) => [button.text(), button.attributes('aria-label')].includes(text))
      ?.trigger('click')
  let answers = 0
  const open = (date?: string) => {
    picker.vm.open(date)
    return nextTick()
  }
  await open(firstDate)
  return {
    open,
    press,
    month: () => picker.get('.month').text(),
    line: () => picker.get('p').text(),
    marked: () => picker.findAll('[aria-pressed=true]').map((day) => day.text()),
    async confirm() {
      await press('确定')
      // Reads the confirmations one after the other. As long as none has been emitted, the counter
      // stays put, so a refused confirmation does not shift the next answer.
      return picker.emitted<[LunarDayInfo]>('confirm')?.[answers++]?.[0]
    },
  }
}

it('selects today unless it is given a date', async () => {
  const { month, line, marked, confirm } = await openPicker()
  expect([month(), line(), marked()]).toEqual(['2024/05', '当前选择：2024年5月3日', ['3廿五']])
  expect(await confirm()).toMatchObject({ fullDate: '2024-05-03', is_today: true })
})

it('opens on the date of the record that is edited, however often another one was opened before', async () => {
  const { open, month, line, confirm } = await openPicker('2023-01-21')
  expect([month(), line()]).toEqual(['2023/01', '当前选择：2023年1月21日'])
  await open('2024-5-4 10:30')
  expect(await confirm()).toMatchObject({ fullDate: '2024-05-04', lunar: '青年节' })
  // Opening without a date keeps the day chosen last instead of going back to today.
  await open()
  expect(await confirm()).toMatchObject({ fullDate: '2024-05-04' })
})

it('answers the chosen day also when another month is shown', async () => {
  const { open, press, month, marked, confirm } = await openPicker(undefined, '2024-01-31')
  // One month on from 31 January is February, not March, although February has no 31st.
  await press('下个月')
  expect([month(), marked()]).toEqual(['2024/02', []])
  expect(await confirm()).toMatchObject({ fullDate: '2024-01-31', disabled: true })
  await open()
  // Reopening left February in view, so three steps back cross the new year and end in November.
  for (let turn = 0; turn < 3; turn++) await press('上个月')
  expect(month()).toBe('2023/11')
  expect(await confirm()).toMatchObject({ fullDate: '2024-01-31', disabled: false })
})

it('stays open until a day is chosen', async () => {
  // An unreadable date selects nothing, not even today; the calendar merely shows the current
  // month.
  const { press, month, line, confirm } = await openPicker('soon')
  expect([month(), line()]).toEqual(['2024/05', '当前选择：未选择'])
  expect(await confirm()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('请选择日期')
  await press('1劳动节')
  expect(await confirm()).toMatchObject({ fullDate: '2024-05-01' })
})
