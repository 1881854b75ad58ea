/*
 * Checks the grid arithmetic behind dragging: which place a dragged tile covers, and how the list
 * looks after a move.
 */
import { cornerOf, GAP, moveItem, placeUnder } from './tileOrder'

const SIDE = 100

test('placeUnder returns the place below the centre of a dragged photo, never an empty one', () => {
  // A shift of 40 is less than half the side, so the centre stays over the same place.
  for (const index of [0, 1, 2, 3, 4]) {
    const { x, y } = cornerOf(index, SIDE)
    expect(placeUnder(x + 40, y - 40, SIDE, 5)).toBe(index)
  }
  const { x, y } = cornerOf(2, SIDE)
  // Place 5 is empty with five photos, so the last one, 4, is returned.
  expect(placeUnder(x, y + SIDE + GAP, SIDE, 5)).toBe(4)
  expect(placeUnder(-500, 900, SIDE, 5)).toBe(3)
})

test('moveItem shifts the photos between the old and the new place', () => {
  const photos = [...'abcd'].map(key => ({ key }))
  const keys = (moved: string, index: number) => moveItem(photos, moved, index).map(({ key }) => key)
  expect(keys('d', 0).join('')).toBe('dabc')
  expect(keys('a', 2).join('')).toBe('bcad')
  // The photo was removed while it was being dragged.
  expect(keys('x', 1).join('')).toBe('abcd')
})
