import { act, renderHook, waitFor } from '@testing-library/react-native'

import { storage } from '@/platform/storage'

import { useImportWork } from './importWork'
import { collectImportGaps, parsePositiveDecimal, placeModeOf, type PortalImportDraft } from './portalDraft'

const draft: PortalImportDraft = { price: 2500, area: 45, city: 'Sopot', lat: 54.4, lng: 18.5, locationWarnings: [] }

test.each<[PortalImportDraft, string[]]>([
  [{}, []],
  [{ city: '', district: 'Oliwa' }, []],
  [{ city: ' ', district: 'Oliwa', price: 0 }, ['price', 'place']],
  [{ lat: null, area: null }, ['pin', 'area']],
])('a draft with %j lacks %j', (changes, gaps) => {
  const keys = gaps.map(gap => `offer.portalImport.gaps.${gap}`)
  expect(collectImportGaps({ ...draft, ...changes })).toEqual(keys)
})

test('accepts only positive amounts, and tells exact, rough and missing locations apart', () => {
  expect(['45,5', '1 200', '0', '12a', ''].map(parsePositiveDecimal)).toEqual([45.5, 1200, null, null, null])
  const modes = [{}, { lng: undefined }, { locationWarnings: ['Lokalizacja PRZYBLIŻONA'] }].map(changes =>
    placeModeOf({ ...draft, ...changes }).replace(/.*\./, ''),
  )
  expect(modes).toEqual(['exact', 'noPin', 'rough'])
})

test('restores an unfinished import for the user who began it, until forget is called', async () => {
  const open = (userId: number) => renderHook(() => useImportWork(userId)).result
  const first = open(2)
  await act(async () => {})
  act(() => first.current.change({ url: 'https://olx.pl/1', draft }))
  act(() => first.current.patchDraft({ area: 50 }))
  await waitFor(async () => expect(await storage.get('nativeImport:portalDraft:v1')).toContain('"area":50'))

  const again = open(2)
  await waitFor(() => expect(again.current.isRestored).toBe(true))
  expect(again.current.work).toMatchObject({ url: 'https://olx.pl/1', draft: { area: 50 } })
  await act(async () => again.current.forget())
  const afterwards = open(2)
  await act(async () => {})
  expect(afterwards.current.work.draft).toBeNull()

  act(() => first.current.change({ url: 'https://olx.pl/2' }))
  await act(async () => {})
  const other = open(3)
  await act(async () => {})
  expect(other.current).toMatchObject({ isRestored: false, work: { url: '' } })
  const owner = open(2)
  await waitFor(() => expect(owner.current.work.url).toBe('https://olx.pl/2'))
})
