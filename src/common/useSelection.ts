/*
 * Holds the ids of chosen records and derives the records from the current list, so a reloaded
 * list brings its new objects along.
 */
import { computed, type Ref, reactive, watch } from 'vue'

/** Records chosen for a common action; choosing ends when none is left. */
export function useSelection<T extends { _cid: string }>(records: Readonly<Ref<T[]>>) {
  const selected = reactive(new Set<string>())
  const chosen = computed(() => (selected.size ? records.value.filter(({ _cid }) => selected.has(_cid)) : []))

  function toggle({ _cid }: T): void {
    if (!selected.delete(_cid)) selected.add(_cid)
  }

  function selectAll(): void {
    for (const { _cid } of records.value) selected.add(_cid)
  }

  // With three ids selected and one record gone, two are listed against three, so the set is
  // rebuilt from those two.
  watch(chosen, (listed) => {
    if (listed.length === selected.size) return
    selected.clear()
    for (const { _cid } of listed) selected.add(_cid)
  })

  return { selected, chosen, toggle, selectAll }
}
