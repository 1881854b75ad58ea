import * as fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { mergePhotos } from './photoLists'

const lay = (before: string, wanted: string, now: string) =>
  mergePhotos({ before: [...before], wanted: [...wanted], now: [...now] }).join('')

test.each([
  ['each adds a photo', 'ab', 'abX', 'abY', 'abYX'],
  ['each removes a photo', 'abc', 'ab', 'bc', 'b'],
  ['one adds a new cover', 'ab', 'Xab', 'abY', 'XabY'],
  ['one changes the order', 'abc', 'cba', 'abY', 'baY'],
  ['one replaces all photos', 'ab', 'XZ', 'Yab', 'XZY'],
  ['one removes a photo and the other changes the order', 'abc', 'ac', 'cbaY', 'caY'],
])('merges the photos of two devices if %s', (_, before, wanted, now, expected) => {
  expect(lay(before, wanted, now)).toBe(expected)
})

const photos = fc.uniqueArray(fc.constantFrom(...'abcdefgh')).map(list => list.join(''))

test('a merge never loses an added photo or restores a removed one', () => {
  fc.assert(
    fc.property(photos, photos, photos, (before, wanted, now) => {
      const result = lay(before, wanted, now)
      expect(new Set(result).size).toBe(result.length)
      for (const photo of 'abcdefgh') {
        const [wasThere, isWanted, isThere] = [before, wanted, now].map(list => list.includes(photo))
        expect(result.includes(photo)).toBe(wasThere ? isWanted && isThere : isWanted || isThere)
      }
      // Without changes by others the result is `wanted`, without own changes it is `now`, and a repeated merge changes
      // nothing.
      expect(lay(before, wanted, before)).toBe(wanted)
      expect(lay(before, before, now)).toBe(now)
      expect(lay(before, wanted, result)).toBe(result)
    }),
    { numRuns: scaledRuns(300) },
  )
})
