/*
 * Checks that a saved record queues its changes and outlives a failing one.
 */
import { savedRecord } from '.'

test('runs changes one after the other, even if one of them fails', async () => {
  const count = savedRecord('count', stored => Number(stored))
  const add = (count: number) => count + 1
  const fail = () => {
    throw new Error('a slip')
  }
  const changes = [count.change(add), count.change(fail), count.change(add)]
  expect((await Promise.allSettled(changes)).map(({ status }) => status)).toEqual([
    'fulfilled',
    'rejected',
    'fulfilled',
  ])
  // Nothing was stored, and Number(null) is 0, so two additions give 2.
  expect(await count.get()).toBe(2)
})
