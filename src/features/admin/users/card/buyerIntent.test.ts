import { describeBuyer, describePreference } from './buyerIntent'

const history = (...filters: object[]) => ({ radarSearchHistory: filters.map(each => ({ filters: each })) })
const warsaw = { city: 'Warszawa', selectedDistricts: ['Wola', 'Ochota'] }

test.each<[string, object, number, string, string]>([
  ['no searches at all', {}, 0, 'Brak danych', 'low'],
  [
    'the current radar settings alone',
    { radarPreference: { pushNotifications: true } },
    28,
    'Niska (tylko bieżące ustawienia)',
    'low',
  ],
  ['one search', history(warsaw), 68, 'Średnia', 'medium'],
  ['one search without a city', history({ maxPrice: 0 }), 56, 'Średnia', 'medium'],
  [
    'the same search twice',
    history(warsaw, { ...warsaw, selectedDistricts: ['Ochota', 'Wola'] }),
    74,
    'Średnia',
    'high',
  ],
  ['the same search six times', history(...Array.from({ length: 6 }, () => warsaw)), 92, 'Wysoka', 'high'],
  ['a search without place or price', history({ maxPrice: null, minArea: 40 }), 0, 'Brak danych', 'low'],
  ['one advanced search', { advancedSearchHistory: [{ filters: warsaw }] }, 68, 'Średnia', 'medium'],
])("rates how reliable a buyer's profile is with %s", (_, user, probability, probabilityLabel, confidence) => {
  expect(describeBuyer({ ...user })).toMatchObject({ probability, probabilityLabel, confidence })
})

test('counts a search history once if the service sends it under two names', () => {
  const { radarSearchHistory } = history(warsaw)
  const { kept, patterns } = describeBuyer({ radarSearchHistory, radar_search_history: radarSearchHistory })
  expect([kept, patterns.length]).toEqual([1, 1])
})

test("the headline sums up the buyer's searches in one sentence", () => {
  const rent = { transactionType: 'rent', propertyType: 'FLAT', maxPrice: 3000, minArea: 40 }
  const cities = ['Kraków', 'Warszawa', 'Kraków', 'Gdańsk', 'Łódź']
  expect(describeBuyer(history({ ...rent, city: 'Kraków', requireBalcony: true })).headline).toBe(
    'Najprawdopodobniej szuka mieszkania na wynajmu w Kraków, budżet do 3 tys. PLN, min. ok. 40 m², z preferencją: balkon.',
  )
  expect(describeBuyer(history(...cities.map(city => ({ city })))).headline).toContain('w Kraków (+2 inne).')
})

test('converts a budget in euros to PLN', () => {
  const advancedSearchHistory = [{ filters: { city: 'Łódź', maxPrice: 300_000, priceCurrency: 'EUR' } }]
  expect(describeBuyer({ advancedSearchHistory }, 4).headline).toContain('budżet do 1.2 mln PLN')
})

test("describePreference lists the radar's criteria, and the map area only if there is one", () => {
  const rows = describePreference({ propertyType: 'COMMERCIAL', maxPrice: 1_200_000, lat: 52.2297, lng: '21.0122' })
  const values = Object.fromEntries(rows.map(({ label, value }) => [label, value]))
  expect(values).toMatchObject({
    Dzielnice: 'Całe miasto',
    'Typ nieruchomości': 'lokalu użytkowego',
    'Cena max.': 'do 1.2 mln PLN',
    'Próg dopasowania': '—%',
    'Obszar mapy': '52.2297, 21.0122',
  })
  expect(describePreference({ lat: null, lng: null }).at(-1)?.label).toBe('Wymagania')
})
