import { fileUrl } from '../files/index.ts'
import { ask } from './ask.ts'
import type { Choice, DateKind } from './dateWheels.ts'

export type { Choice } from './dateWheels.ts'
export { loading } from './loading.ts'
export { toast } from './toast.ts'

export interface ModalOptions {
  title?: string
  /** Plain text; line breaks are kept. */
  content?: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
  confirmColor?: string
  cancelColor?: string
}

export interface PromptOptions {
  title: string
  value?: string
  placeholder?: string
  multiline?: boolean
  maxLength?: number
  /** A blank text cannot be confirmed, and a tap beside the dialog cancels: for a short name. */
  required?: boolean
  /** Runs before the dialog closes. A message that it answers stands under the field, and the dialog stays. */
  save?: (text: string) => Promise<string | undefined>
  confirmText?: string
  cancelText?: string
}

export interface DateOptions {
  /** Dates here have the form of the answer: "2024-05-03", "2024-05", "08:30" or "2024-05-03 08:30". */
  value?: string
  min?: string
  max?: string
  title?: string
  kind?: DateKind
}

export interface PreviewOptions {
  current?: number
  actions?: string[]
}

let lastQuestion: Promise<unknown> = Promise.resolve()

/** Questions asked at once come one after the other. */
function inTurn<Answer>(question: () => Promise<Answer>): Promise<Answer> {
  const answer = lastQuestion.then(question)
  lastQuestion = answer
  return answer
}

export const modal = (options: ModalOptions) =>
  inTurn(() => ask<boolean>(() => import('./ModalDialog.vue'), options, false))

export const prompt = (options: PromptOptions) =>
  inTurn(() => ask<string | null>(() => import('./PromptDialog.vue'), options, null))

/** The index of the chosen item, -1 when none was. */
export const actionSheet = (items: string[], options: { title?: string } = {}) =>
  ask<number>(() => import('./ChoiceSheet.vue'), { items, ...options }, -1)

export const pickDate = (options: DateOptions = {}) =>
  ask<string | null>(() => import('./DateSheet.vue'), options, null)

/** `columns`: one list, several lists, or one list whose choices lead on through their `children`. */
export const pickFrom = <Value extends string | number>(options: {
  title?: string
  columns: Choice<Value>[] | Choice<Value>[][]
  value?: Value[]
}) => ask<Choice<Value>[] | null>(() => import('./WheelSheet.vue'), options, null)

/** Answers the chosen one of the caller's own actions, and for which image. */
export async function previewImages(urls: string[], options: PreviewOptions = {}) {
  // A lost file has no address; one that cannot load shows so.
  const images = await Promise.all(urls.map(async (url) => (await fileUrl(url)) || 'data:,'))
  const load = () => import('./PreviewImages.vue')
  const chosen = await ask<{ action: number; image: number } | null>(load, { images, ...options }, null)
  return chosen && { action: chosen.action, url: urls[chosen.image] }
}
