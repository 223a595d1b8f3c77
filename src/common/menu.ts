import { actionSheet } from '@/platform/dialogs'

/** An action sheet of what each entry does, by its text. */
export async function openMenu(entries: Record<string, () => unknown>): Promise<void> {
  const chosen = await actionSheet(Object.keys(entries))
  await Object.values(entries)[chosen]?.()
}
