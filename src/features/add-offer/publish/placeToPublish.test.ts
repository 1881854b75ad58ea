import { type GeocodedPlace } from '@/platform/location'
import { fakeLocation } from '@/platform/location/fake'

import { type OfferDraft } from '../draft/draft'
import { sampleDraft } from '../draft/sampleDraft'
import { resolveLocationForCreate } from './placeToPublish'

const nowhere = { city: 'Reszta kraju', district: 'Ogólna' }

test.each<[string, Partial<OfferDraft>, GeocodedPlace, string]>([
  ['an English name', {}, { city: 'Warsaw', district: 'Wola' }, 'Warszawa, Wola'],
  ['a Russian name', {}, { city: 'Варшава' }, 'Warszawa, Wola'],
  ['another town', {}, { city: 'Pruszków' }, 'Pruszków, Inny obszar'],
  ['another town than that of the picked district', { isDistrictPicked: true }, { city: 'Pruszków' }, 'Warszawa, Wola'],
  ['a village for a draft without a town', nowhere, { city: 'Kościelisko' }, 'Kościelisko, Inny obszar'],
])('publishes the right town if the geocoder returns %s', async (_, draft, place, expected) => {
  jest.useFakeTimers()
  fakeLocation.places = [{ ...place, isoCountryCode: 'PL' }]
  const { city, district } = await resolveLocationForCreate({ ...sampleDraft, ...draft })
  expect(`${city}, ${district}`).toBe(expected)
})
