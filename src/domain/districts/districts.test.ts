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
])('%s, %j, by the geocoder %s: %s', (city, pin, geocoded, district) => {
  expect(closestDistrict(city, pin, geocoded)).toBe(district)
})

test('a place keeps to the districts of its city, or is a town of the rest of the country', () => {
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
