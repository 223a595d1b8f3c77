/*
 * Gives a screen the user's tool groups and the dialogs that change them. After a successful
 * dialog action the list is loaded again and then a toast tells of it, so the screen follows what
 * is stored. Reordering goes the other way: it changes the list on screen first and loads it again
 * when the write fails.
 */
import { type ToolGroup, type ToolGroupItem, toolGroupService } from '@/common/toolGroupService'
import { useRecords } from '@/common/useRecords'
import { modal, prompt, toast } from '@/platform/dialogs'

const NAME = { maxLength: 20, required: true }

async function read() {
  const found = await toolGroupService.loadGroups()
  return found.success ? ({ ok: true, data: found.data } as const) : ({ ok: false } as const)
}

/** The user's groups as they are on screen, and what he can do to them. */
export function useGroups() {
  const { data: groups, status, reload: loadGroups } = useRecords<ToolGroup[]>(read, [])

  // The undefined it resolves to is what save hands back for success, where a failure hands back a
  // text. The reload is awaited, so the toast comes after it.
  async function showDone(text: string): Promise<undefined> {
    await loadGroups()
    void toast(text, { icon: 'success' })
  }

  const showAddGroupDialog = () =>
    prompt({
      ...NAME,
      title: '新建分组',
      placeholder: '输入分组名称（最多20字）',
      async save(name) {
        const added = await toolGroupService.addGroup(name)
        return added.success ? showDone('创建成功') : added.message || '创建失败'
      },
    })

  const showRenameGroupDialog = (group: ToolGroup) =>
    prompt({
      ...NAME,
      title: '重命名分组',
      placeholder: '请输入新名称',
      value: group.name,
      async save(name) {
        // An unchanged name ends like a success, but with no write, reload or toast.
        if (name.trim() === group.name) return
        const renamed = await toolGroupService.renameGroup(group._cid, name)
        return renamed.success ? showDone('重命名成功') : renamed.message || '重命名失败'
      },
    })

  async function confirmDeleteGroup({ _cid, name }: ToolGroup) {
    if (!(await modal({ title: '删除分组', content: `确定要删除分组"${name}"吗？分组内的工具也将被移除。` }))) return
    const removed = await toolGroupService.removeGroup(_cid)
    await (removed.success ? showDone('已删除') : toast(removed.message || '删除失败'))
  }

  async function confirmRemoveTool(item: ToolGroupItem, group: ToolGroup) {
    if (!(await modal({ title: '移除工具', content: `确定要从"${group.name}"中移除"${item.name}"吗？` }))) return
    const removed = await toolGroupService.removeToolFromGroup(item._cid)
    await (removed.success ? showDone('已移除') : toast('删除失败'))
  }

  /** The new order shows at once; when it cannot be written, the old one is back. */
  async function onGroupReorder({ _cid }: ToolGroup, items: ToolGroupItem[]) {
    // The array and the changed group are replaced by new objects, and the other groups are passed
    // on as they are.
    groups.value = groups.value.map((group) => (group._cid === _cid ? { ...group, items } : group))
    // The position becomes the sort_order, so three items are written as 0, 1 and 2.
    const saved = await toolGroupService.updateToolSort(items.map(({ _cid: id }, sort_order) => ({ id, sort_order })))
    if (!saved.success) await Promise.all([loadGroups(), toast('保存失败，请重试')])
  }

  return {
    groups,
    status,
    loadGroups,
    showAddGroupDialog,
    showRenameGroupDialog,
    confirmDeleteGroup,
    confirmRemoveTool,
    onGroupReorder,
  }
}
