import type { OpenableTool } from './openTool'

/** What the local tables keep of a tool, whichever of its shapes it comes in. */
export const toolFields = (tool: OpenableTool) => ({
  tool_id: Number(tool.id || tool.tool_id || tool.toolId) || 0,
  name: (tool.name || tool.title || '').trim(),
  icon: tool.icon || '',
  path: (tool.page_path || tool.path || '').trim(),
  description: tool.description?.trim() || '',
  background_color: tool.background_color || tool.color || '#466cd9',
})
