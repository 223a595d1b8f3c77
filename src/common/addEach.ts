import type { ServiceResult } from './serviceResult'

/** One after the other, so that each takes the next place; one that is refused holds up no other. */
export async function addEach<Tool>(tools: Tool[], add: (tool: Tool) => Promise<ServiceResult>) {
  const refused: { tool: Tool; reason: string }[] = []
  for (const tool of tools) {
    const added = await add(tool)
    if (!added.success) refused.push({ tool, reason: added.message || '添加失败' })
  }
  return { count: tools.length - refused.length, refused }
}
