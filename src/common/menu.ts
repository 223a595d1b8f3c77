import { actionSheet } from '@/platform/dialogs'

/** An action sheet of what each entry does, by its text. */
export async function openMenu(entries: Record<string, () => unknown>, title?: string): Promise<void> {
  const chosen = await actionSheet(Object.keys(entries), { title })
  await Object.values(entries)[chosen]?.()
}
