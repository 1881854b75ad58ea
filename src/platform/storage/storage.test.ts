/*
 * Checks the storage module against the library's own mock: the order of results, and the values
 * that replace errors.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'

import { storage } from './index'

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)

test('getMany returns the values in the order of the keys', async () => {
  await storage.setMany({ a: '1', b: '2' })
  expect(await storage.getMany(['b', 'missing', 'a'])).toEqual(['2', null, '1'])
})

test('returns null or false instead of throwing if the storage fails', async () => {
  const full = new Error('database or disk is full')
  for (const call of ['getItem', 'setItem', 'removeItem', 'multiGet', 'multiSet', 'multiRemove'] as const) {
    // Each failure is used up by one call, so every method below meets the one prepared for its
    // own library function.
    jest.mocked(AsyncStorage[call]).mockRejectedValueOnce(full)
  }
  expect(await storage.get('a')).toBeNull()
  // One null for each key, so that callers can still match values to keys by position.
  expect(await storage.getMany(['a', 'b'])).toEqual([null, null])
  expect(await storage.set('a', '1')).toBe(false)
  expect(await storage.setMany({ a: '1' })).toBe(false)
  expect(await storage.remove('a')).toBe(false)
  expect(await storage.removeMany(['a'])).toBe(false)
})
