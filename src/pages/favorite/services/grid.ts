import { columnsFor } from '@/components/tool-tile/columns'
import type { Room } from './room'

/** In units of which 750 span the window, however wide it is. */
const MARGIN = 24
const BELOW_ICON = 86
const DOTS = 56

/** Pages of `lines` × `columns` places. In px: the size of a place, and where the first one stands on its page. */
export interface Grid {
  columns: number
  lines: number
  width: number
  height: number
  left: number
  top: number
}

/** How `count` tools are laid out behind the tile that adds more. Bars over a page move its lines together. */
export function gridFor(room: Room, count: number): Grid {
  const unit = room.width / 750
  const left = MARGIN * unit
  const columns = columnsFor(room.width)
  const width = (room.width - 2 * left) / columns
  const icon = Math.floor(Math.min(0.6 * width, 94))
  const fullHeight = Math.floor(icon + BELOW_ICON * unit)
  const linesIn = (space: number) => Math.max(1, Math.floor(space / fullHeight))
  const isOnePage = count < linesIn(room.height) * columns
  const lines = linesIn(isOnePage ? room.height : room.height - DOTS * unit)
  const free = room.height - room.above - room.below
  const height = Math.min(fullHeight, free / lines)
  const top = room.above + Math.min(MARGIN * unit, free - lines * height)
  return { columns, lines, width, height, left, top }
}

export const placesOf = ({ columns, lines }: Grid) => columns * lines

/** Where a place is drawn. Places are counted on from page to page, and these stand side by side. */
export function pointOf(grid: Grid, place: number) {
  const page = Math.floor(place / placesOf(grid))
  const onPage = place % placesOf(grid)
  return {
    x: page * (grid.columns * grid.width + 2 * grid.left) + grid.left + (onPage % grid.columns) * grid.width,
    y: grid.top + Math.floor(onPage / grid.columns) * grid.height,
  }
}

/** Which place of a page lies under this point of it; undefined beside them. */
export function placeAt(grid: Grid, x: number, y: number): number | undefined {
  const column = Math.floor((x - grid.left) / grid.width)
  const line = Math.floor((y - grid.top) / grid.height)
  const isInside = column >= 0 && column < grid.columns && line >= 0 && line < grid.lines
  return isInside ? line * grid.columns + column : undefined
}
