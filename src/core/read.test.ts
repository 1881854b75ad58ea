/*
 * Checks which raw values become an id: ' 7 ' does, '../7' doesn't.
 */
import { readId } from './read'

test('readId accepts only positive whole numbers', () => {
  expect(['7', ' 7 ', 7, '../7', '', 1.5, 0, null].map(readId)).toEqual([7, 7, 7, null, null, null, null, null])
})
