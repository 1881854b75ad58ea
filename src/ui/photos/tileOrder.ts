export const COLUMNS = 3
export const GAP = 10

/** The upper left corner of a place in the grid. */
export const cornerOf = (index: number, side: number) => ({
  x: (index % COLUMNS) * (side + GAP),
  y: Math.floor(index / COLUMNS) * (side + GAP),
})

/** Returns the grid index under the middle of a dragged tile, at most that of the last tile. */
export function placeUnder(x: number, y: number, side: number, count: number): number {
  const cell = side + GAP
  const clamp = (value: number, last: number) => Math.min(last, Math.max(0, value))
  const column = clamp(Math.floor((x + side / 2) / cell), COLUMNS - 1)
  const row = clamp(Math.floor((y + side / 2) / cell), Math.ceil(count / COLUMNS) - 1)
  return clamp(row * COLUMNS + column, count - 1)
}

/** Returns the list with one item moved to `index`. */
export function moveItem<Item extends { key: string }>(items: readonly Item[], key: string, index: number): Item[] {
  const moved = items.find(item => item.key === key)
  const others = items.filter(item => item !== moved)
  return moved ? [...others.slice(0, index), moved, ...others.slice(index)] : others
}
