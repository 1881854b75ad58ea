/*
 * Looks up addresses and points through `findPositions` and `findPlaces` and compares the answers
 * with the `towns` table. Expected points are read from that table by name, so a corrected
 * coordinate needs no change here, while expected names are written out.
 */
import { findPlaces, findPositions, towns } from './gazetteer'

it('finds the point of an address by its district, else by its town', () => {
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
  // A name in a case that `towns` doesn't have leaves `spot` undefined, which means that no
  // position is expected.
  for (const [query, townName, districtName] of cases) {
    const town = towns.find(({ name }) => name === townName)
    const spot = districtName ? town?.districts.find(({ name }) => name === districtName) : town
    expect([query, findPositions(query)]).toEqual([
      query,
      spot ? [{ latitude: spot.latitude, longitude: spot.longitude }] : [],
    ])
  }
})

it('names the town, district, province and country at a point', () => {
  const poland = { country: 'Polska', isoCountryCode: 'PL' }
  const mazovia = { ...poland, region: 'województwo mazowieckie' }
  // Ursus is about 3.5 km from Piastów, whose radius is 4 km, and still has to count as Warszawa.
  // Open country has no city but keeps its province.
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

it('places every district inside its town', () => {
  // Looks each district's point up again, which catches a mistyped coordinate or a neighbouring
  // town that claims the point.
  const misplaced = towns.flatMap(town =>
    town.districts.filter(district => findPlaces(district)[0]?.city !== town.name).map(({ name }) => name),
  )
  expect(misplaced).toEqual([])
})
