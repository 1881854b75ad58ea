import { type GeocodedPlace } from '@/platform/location'
import { towns } from '@/platform/location/gazetteer'
import { findPlaces } from '@/platform/location/offlineGeocoder'

import { closestDistrict, resolvePlace, strictPlace } from '.'

const nearS8 = { lat: 52.3048, lng: 21.0315 }
const wrzeszcz = { lat: 54.381, lng: 18.606 }

test.each([
  ['Warszawa', { lat: 52.235, lng: 20.96 }, null, 'Wola'],
  ['Warszawa', { lat: 52.26, lng: 21.04 }, 'Praga', 'Praga-Północ'],
  ['Warszawa', { lat: 52.26, lng: 21.04 }, 'praga-poludnie', 'Praga-Południe'],
  ['Warszawa', { ...nearS8, lat: nearS8.lat + 0.001 }, 'Targówek', 'Białołęka'],
  ['Warszawa', { ...nearS8, lat: nearS8.lat - 0.001 }, 'Białołęka', 'Targówek'],
  ['Warszawa', nearS8, 'Białołęka', 'Białołęka'],
  ['Kraków', { lat: 50.0167, lng: 19.9617 }, 'Podgórze', 'Podgórze'],
  ['Kraków', { lat: 50.0933, lng: 19.93 }, 'Prądnik', 'Prądnik Biały'],
  ['Gdańsk', wrzeszcz, 'Wrzeszcz', 'Wrzeszcz Górny'],
  ['Katowice', { lat: 50.2649, lng: 19.0238 }, null, 'Śródmieście'],
])('in %s at %j, where the geocoder returns %s, the closest district is %s', (city, pin, geocoded, district) => {
  expect(closestDistrict(city, pin, geocoded)).toBe(district)
})

test('a place is a strict city with one of its districts, or a town in the rest of the country', () => {
  expect(strictPlace('Kraków', 'Wola')).toMatchObject({ city: 'Kraków', district: 'Stare Miasto' })
  const berlin = { city: 'Berlin', country: 'Deutschland', isoCountryCode: 'DE' }
  const where = { lat: 52.52, lng: 13.4 }
  expect(resolvePlace(berlin, where, { street: 'Weg 5', city: 'Warszawa' })).toEqual({
    city: 'Reszta kraju',
    district: 'Berlin',
    localityCountry: 'Niemcy',
    localityCountryCode: 'DE',
  })
  const wola = { city: 'Warszawa', district: 'Wola', isoCountryCode: 'PL' }
  expect(resolvePlace(wola, { lat: 52.23, lng: 20.96 }, { street: '', city: '' })).toMatchObject({
    city: 'Warszawa',
    district: 'Wola',
  })
})

const WARSZAWA = { lat: 52.2297, lng: 21.0122 }
const LUBON = { lat: 52.346, lng: 16.885 }
const OLIWA = { lat: 54.409, lng: 18.563 }
const LABUNIE = { lat: 50.64, lng: 23.37 }
const WETLINA = { lat: 49.15, lng: 22.47 }

test.each<[string, string, GeocodedPlace, { lat: number; lng: number }]>([
  ['Polna 4', 'Luboń', { city: 'Luboń', street: 'Polna', subregion: 'poznański' }, LUBON],
  ['Polna 4', 'Gdańsk, Oliwa', { city: 'Gdańsk', district: 'Przymorze', street: 'Polna' }, OLIWA],
  ['Krakowska 4', 'Warszawa, Śródmieście', { city: 'Krakowska', street: 'Krakowska' }, WARSZAWA],
  ['Łabunie 12', 'Łabunie', { city: 'Zamość', street: 'Łabunie', name: 'Łabunie 12' }, LABUNIE],
  ['Łabunie 12', 'Łabunie', { city: 'Zamość', name: 'Łabunie 12' }, LABUNIE],
  ['Wetlina 30', 'Wetlina', { city: 'Wetlina', street: 'Wetlina', region: 'Podkarpackie' }, WETLINA],
])('"%s" is in %s if the geocoder gives %j', (street, expected, place, pin) => {
  const { city, district } = resolvePlace(place, pin, { street, city: 'Warszawa' })
  expect(city === 'Reszta kraju' ? district : `${city}, ${district}`).toBe(expected)
})

test('an address in a town or district of the offline list is there, whatever else the geocoder gives', () => {
  const misplaced = towns.flatMap(town =>
    [town, ...town.districts].flatMap(({ name, latitude, longitude }) => {
      const [place = {}] = findPlaces({ latitude, longitude })
      const region = place.region?.replace('województwo ', '')
      const answers: GeocodedPlace[] = [
        place,
        { ...place, region, street: 'Polna', streetNumber: '4', name: '4' },
        { ...place, region, street: 'ulica Krótka', streetNumber: '1', name: 'ulica Krótka 1' },
      ]
      return answers.flatMap(answer => {
        const hints = { street: 'Polna 4', city: 'Warszawa' }
        const { city, district } = resolvePlace(answer, { lat: latitude, lng: longitude }, hints)
        const isRight = town.districts.length > 0 ? city === town.name : district === town.name
        return isRight && [town.name, district].includes(name) ? [] : [`${name} → ${city}, ${district}`]
      })
    }),
  )
  expect(misplaced).toEqual([])
})
