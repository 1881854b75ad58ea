import { act, fireEvent, screen } from '@testing-library/react-native'

import { invalidateListings } from '@/data/listing'
import { fakeLocation } from '@/platform/location/fake'
import { fakeMap } from '@/platform/map/fake'
import { press, type Replies, wait } from '@/testing/renderScreen'

import { cards, offer, renderMapHome } from '../renderMapHome'

const offers = Array.from({ length: 21 }, (_, index) => offer(index + 1, index % 2 ? {} : { propertyType: 'HOUSE' }))

async function openGallery(replies: Replies = { '/api/mobile/v1/offers': { json: { offers } } }) {
  await renderMapHome(replies)
  fireEvent.press(screen.getByRole('tab', { name: 'Galeria' }))
  await wait(1000)
}
const chip = (name: string) => screen.getByRole('button', { name })

beforeEach(() => {
  jest.useFakeTimers()
  fakeLocation.permission = 'denied'
})

test('shows 20 listings per page, and returns to the first page when the order changes', async () => {
  const replies: Replies = { '/api/mobile/v1/offers': { json: { offers } } }
  await openGallery(replies)
  expect(fakeMap.props.canPan).toBe(false)
  expect(cards()).toHaveLength(20)
  await press('Strona 2')
  expect(cards()).toHaveLength(1)
  expect(screen.getByText('21–21 z 21 ofert')).toBeOnTheScreen()
  // A new listing of another user doesn't change the page.
  replies['/api/mobile/v1/offers'] = { json: { offers: [...offers, offer(22)] } }
  act(invalidateListings)
  await wait(1000)
  expect(screen.getByText('21–22 z 22 ofert')).toBeOnTheScreen()
  await press('Cena ↓')
  expect(cards()[0]).toHaveAccessibleName(/2 200 000 zł/)
  await press('Filtry')
  await press('Dom')
  expect(cards()).toHaveLength(11)
  expect(screen.queryByRole('button', { name: 'Strona 1' })).toBeNull()
})

test('sorts by distance only with the location permission', async () => {
  await openGallery()
  await press('Blisko mnie')
  expect(screen.getByText('Włącz lokalizację')).toBeOnTheScreen()
  await press('Anuluj')
  expect(chip('Najnowsze')).toBeSelected()

  fakeLocation.permissionAnswer = 'granted'
  fakeLocation.position = { latitude: 52.4, longitude: 21 }
  await press('Blisko mnie')
  await wait(0)
  expect(chip('Blisko mnie')).toBeSelected()
  expect(cards()[0]).toHaveAccessibleName(/2 000 000 zł.*~0,1 km/)
})

test('shows why the catalogue failed to load, and a retry button', async () => {
  const replies: Replies = {}
  await openGallery(replies)
  expect(screen.getByText(/Brak połączenia/)).toBeOnTheScreen()
  replies['/api/mobile/v1/offers'] = { json: { offers } }
  await press('Odśwież katalog')
  await wait(500)
  expect(cards()).toHaveLength(20)
})
