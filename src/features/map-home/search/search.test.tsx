import { fireEvent, screen } from '@testing-library/react-native'

import { navigationRef } from '@/core/navigation'
import { type Reply } from '@/platform/http/fake'
import { deviceLocation, fakeLocation } from '@/platform/location/fake'
import { fakeMap } from '@/platform/map/fake'
import { fakeResponses, press, type, wait } from '@/testing/renderScreen'

import { cards, offer, renderMapHome } from '../renderMapHome'

const offers = [
  offer(1),
  offer(2, { city: 'Kraków', lat: 50.06, lng: 19.94 }),
  offer(3, { transactionType: 'RENT', price: 3000 }),
  offer(4, { lat: 52.52, lng: 13.4, city: 'Berlin', localityCountryCode: 'DE' }),
]

const openSheet = async () => {
  await press('Wyszukiwanie rozszerzone')
  await wait(500)
}
const openExtras = async () => {
  fireEvent.press(screen.getByRole('button', { name: /Dodatkowe parametry/ }))
  await wait(500)
}
const shownIds = () => fakeMap.props.markers?.map(({ id }) => id)

beforeEach(async () => {
  jest.useFakeTimers()
  fakeLocation.permission = 'denied'
  fakeLocation.places = [{ city: 'Warsaw', isoCountryCode: 'PL' }]
  await renderMapHome({ '/api/mobile/v1/offers': { json: { offers } } })
})

test('each option shows its number of listings, and an applied search filters the map', async () => {
  await openSheet()
  expect(screen.getByRole('button', { name: 'POLSKA (2)' })).toBeSelected()
  await press('DEUTSCHLAND (1)')
  await press('POLSKA (2)')
  await openExtras()
  await press('Kraków (1)')
  await press('Zastosuj filtry (1)')
  await wait(500)
  expect(shownIds()).toEqual(['2'])
  expect(screen.getByText('1 oferta · Sprzedaż · Kraków')).toBeOnTheScreen()

  await press('Zmień')
  await wait(500)
  await press('Resetuj')
  expect(screen.getByRole('button', { name: 'Wybierz państwo' })).toBeDisabled()
  expect(shownIds()).toHaveLength(3)
})

test('converts the price limit to a new currency, and keeps the draft after the sheet was closed', async () => {
  await openSheet()
  await openExtras()
  type('Cena (zł): Do (PLN)', '100')
  fireEvent.press(screen.getByRole('tab', { name: 'EUR' }))
  await wait(0)
  expect(screen.getByLabelText('Cena (€): Do (EUR)')).toHaveDisplayValue('23')
  await press('Zamknij')
  await wait(500)
  await press('Filtruj')
  await wait(500)
  expect(screen.getByLabelText('Cena (€): Do (EUR)')).toHaveDisplayValue('23')
})

test('opens the listing with the entered number, even a sold one, or shows an error if there is none', async () => {
  await openSheet()
  await openExtras()
  type('Numer oferty', '77')
  fakeResponses({
    '/api/offers/77': { status: 404 },
    '/api/mobile/v1/offers': { json: { offers: [] } },
    '/api/offers': { json: [] },
  })
  await press('Zastosuj filtry')
  await wait(500)
  expect(screen.getByText('Nie znaleziono oferty o podanym numerze.')).toBeOnTheScreen()
  await press('OK')

  // The result of a lookup doesn't matter any more once the user has reset the sheet.
  let answer = (_reply: Reply) => {}
  fakeResponses({ '/api/offers/77': new Promise<Reply>(resolve => (answer = resolve)) })
  await press('Zastosuj filtry')
  await press('Resetuj')
  answer({ status: 500 })
  await wait(500)
  expect(screen.queryByText('Brontavi')).toBeNull()
  await openExtras()
  type('Numer oferty', '77')

  fakeResponses({ '/api/offers/77': { json: { offer: offer(77, { status: 'SOLD' }) } } })
  await press('Zastosuj filtry')
  await wait(500)
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'OfferDetail', params: { id: 77 } })
})

test('applies a picked area even without a response of the geocoder, but not if the user goes back', async () => {
  const pick = async () => {
    fireEvent.press(screen.getByRole('button', { name: /Otwórz mapę/ }))
    await wait(500)
    fakeMap.setSize(400, 800)
    fakeMap.move({ latitude: 52.21, longitude: 21, latitudeDelta: 0.16, longitudeDelta: 0.12 })
    fakeMap.rest({ latitude: 52.21, longitude: 21, latitudeDelta: 0.08, longitudeDelta: 0.06 })
    await wait(500)
  }
  await openSheet()
  await openExtras()
  await pick()
  expect(cards()).toHaveLength(0)
  expect(screen.getByText('Warszawa')).toBeOnTheScreen()
  await press('Wróć')
  await wait(500)
  expect(screen.getByText(/Nie wybrano obszaru/)).toBeOnTheScreen()

  let answer = (_places: object[]) => {}
  const slow = new Promise<object[]>(resolve => (answer = resolve))
  await pick()
  const geocoder = jest.spyOn(deviceLocation, 'reverseGeocode').mockReturnValueOnce(slow)
  await press('Zastosuj')
  await press('Wróć')
  answer([{ city: 'Warszawa' }])
  await wait(500)
  expect(screen.getByText(/Nie wybrano obszaru/)).toBeOnTheScreen()

  // The geocoder may never respond.
  await pick()
  geocoder.mockReturnValueOnce(new Promise(() => {}))
  await press('Zastosuj')
  await wait(5000)
  geocoder.mockRestore()
  expect(screen.getByText('1 oferta · Sprzedaż · Warszawa · promień 1.0 km')).toBeOnTheScreen()
  expect(fakeMap.props.circles?.[0]).toMatchObject({ id: 'searchArea', radiusMeters: 1000 })
})
