import { readId } from './read'

test('ids are whole numbers, so that nothing else gets into a path', () => {
  expect(['7', ' 7 ', 7, '../7', '', 1.5, 0, null].map(readId)).toEqual([7, 7, 7, null, null, null, null, null])
})
