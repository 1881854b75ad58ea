/*
 * Checks the offline geocoder in both directions, from address to point and back, against the
 * `towns` table. The later tests cover streets: which district an address falls in, how the house
 * number moves the point, and whether `STREETS` uses only names that `towns` knows.
 */
import { towns } from './gazetteer'
import { findPlaces, findPositions } from './offlineGeocoder'
import { STREETS } from './streets'

test('finds the point of an address by its district, else by its town', () => {
  const cases: [string, string | undefined, string | undefined][] = [
    ['Warszawa, Polska', 'Warszawa', undefined],
    ['Krowodrza, Kraków, Polska', 'Kraków', 'Krowodrza'],
    ['Długa 5, lodz', 'Łódź', undefined],
    ['ul. Radom 3, Pruszków, Polska', 'Pruszków', undefined],
    ['Praga Południe', 'Warszawa', 'Praga-Południe'],
    ['Bronowice, Lublin', 'Lublin', 'Bronowice'],
    ['Unter den Linden 1, Berlin, Niemcy', 'Berlin', undefined],
    ['Krakowska 12, Polska', undefined, undefined],
  ]
  // The query is part of the compared value, so a failure shows which case it was.
  for (const [query, townName, districtName] of cases) {
    const town = towns.find(({ name }) => name === townName)
    const spot = districtName ? town?.districts.find(({ name }) => name === districtName) : town
    expect([query, findPositions(query)]).toEqual([
      query,
      spot ? [{ latitude: spot.latitude, longitude: spot.longitude }] : [],
    ])
  }
})

test('names the town, district, province and country at a point', () => {
  const poland = { country: 'Polska', isoCountryCode: 'PL' }
  const mazovia = { ...poland, region: 'województwo mazowieckie' }
  const cases: [string, number, number, object][] = [
    [
      'a district',
      50.073,
      19.925,
      { ...poland, city: 'Kraków', district: 'Krowodrza', region: 'województwo małopolskie' },
    ],
    ['a suburb at the edge of the city', 52.196, 20.886, { ...mazovia, city: 'Warszawa', district: 'Ursus' }],
    ['a town inside the circle of the city', 52.161, 20.812, { ...mazovia, city: 'Pruszków', district: null }],
    ['open country', 52.65, 20.2, { ...mazovia, city: null, district: null }],
    ['abroad', 50.08, 14.42, { city: 'Praha', district: null, region: null, country: 'Czechy', isoCountryCode: 'CZ' }],
  ]
  for (const [what, latitude, longitude, place] of cases) {
    expect([what, findPlaces({ latitude, longitude })]).toEqual([what, [place]])
  }
  expect(findPlaces({ latitude: 40.7, longitude: -74 })).toEqual([])
})

test('places every district inside its town', () => {
  const misplaced = towns.flatMap(town =>
    town.districts.filter(district => findPlaces(district)[0]?.city !== town.name).map(({ name }) => name),
  )
  expect(misplaced).toEqual([])
})

test('finds well-known streets in their district, long ones by the house number', () => {
  // Goes from address to point and back to a district, so it tests both functions together. A
  // query without a position makes it throw.
  const districtOf = (query: string) => findPlaces(findPositions(query)[0]!)[0]?.district
  // In "3 Maja 7" the first number belongs to the street's name. Zakopane has no districts in the
  // gazetteer, hence the null.
  const cases: [string, string | null][] = [
    ['Puławska 12, Warszawa, Polska', 'Mokotów'],
    ['ul. Puławska 400A m. 3, Warszawa', 'Ursynów'],
    ['Puławska 12 Mokotów', 'Mokotów'],
    ['Al. Jerozolimskie 54, Warszawa', 'Śródmieście'],
    ['Aleje Jerozolimskie 179, Warszawa', 'Ochota'],
    ['3 Maja 7, Katowice', 'Śródmieście'],
    ['Krupówki, Zakopane', null],
  ]
  expect(cases.map(([query]) => [query, districtOf(query)])).toEqual(cases)
  // Puławska's house numbers rise towards the south, so number 90 must have a smaller latitude
  // than number 60.
  const [lower, higher] = ['Puławska 60, Warszawa', 'Puławska 90, Warszawa'].map(query => findPositions(query)[0]!)
  expect(lower!.latitude).toBeGreaterThan(higher!.latitude)
  // Callers compare both points to find out whether more than the street is known.
  const isHouse = (line: string) => {
    // Removes the first number after a space, so "Wolska 56" is compared with "Wolska". The point
    // stays the same for a number that isn't covered, such as Hoża 88, and for an unknown street,
    // where both queries give the same point.
    const [house, street] = [line, line.replace(/ \d+/, '')].map(query => findPositions(`${query}, Warszawa`)[0]!)
    return house!.latitude !== street!.latitude
  }
  expect(
    ['Wolska 56', 'Hoża 12', 'Hoża 88', 'al. Solidarności 95', 'al. Solidarności 155', 'Nieznana 7'].map(isHouse),
  ).toEqual([true, true, false, true, false, false])
  // Collects the districts in `STREETS` that their town lacks, and all those of an unknown town.
  // An empty name is allowed, for streets without a district.
  const strange = Object.entries(STREETS).flatMap(([name, districts]) => {
    const known = towns.find(town => town.name === name)?.districts.map(district => district.name)
    return Object.keys(districts).filter(district => !known || (district !== '' && !known.includes(district)))
  })
  expect(strange).toEqual([])
})
