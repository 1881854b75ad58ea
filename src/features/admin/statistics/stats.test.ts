import { countTypes, viewMarket } from './marketView'
import { readStats } from './readStats'
import { countPeriod } from './series'

const statsOf = (timeline: object) => readStats({ timeline })!

test('groups events by Warsaw time, and counts each IP address as one unique view', () => {
  const stats = statsOf({
    visits: [
      { createdAt: '2025-12-31T23:30:00Z', ip: '1' },
      { createdAt: '2026-01-10T12:00:00Z', ip: '1' },
      { createdAt: '2026-01-10T12:10:00Z', ip: '1' },
      { createdAt: '2026-01-10T12:20:00Z' },
      { createdAt: 'kiedyś', ip: '2' },
    ],
    offers: [{ createdAt: '2024-12-01T10:00:00Z' }],
    users: [{ createdAt: '2026-01-12 23:59:00' }],
  })
  const now = Date.parse('2026-01-12T23:30:00Z')
  const filled = (period: Parameters<typeof countPeriod>[0]) =>
    countPeriod(period, stats, now)
      .filter(({ pageViews, offers, users }) => pageViews + offers + users > 0)
      .map(({ name, pageViews, uniqueViews, offers, users }) => [name, pageViews, uniqueViews, offers, users].join(' '))

  expect(filled('Ostatnie 30 Dni')).toEqual(['01 sty 1 1 0 0', '10 sty 3 2 0 0', '12 sty 0 0 0 1'])
  expect(countPeriod('Ostatnie 30 Dni', stats, now).at(-1)?.name).toBe('13 sty')
  expect(filled('Ten Rok')).toEqual(['sty 4 2 0 1'])
  expect(filled('Według roku')).toEqual(['2024 0 0 1 0', '2026 4 2 0 1'])
  expect(filled('Godziny Szczytu')).toEqual(['00:00 1 1 0 0', '11:00 0 0 1 0', '13:00 3 2 0 0', '23:00 0 0 0 1'])
  expect(filled('Dni Szczytu')).toEqual([
    ...['Niedziela 0 0 1 0', 'Poniedziałek 0 0 0 1', 'Czwartek 1 1 0 0', 'Sobota 3 2 0 0'],
  ])
  expect(stats.insights).toMatchObject({ bestForVisits: { day: 'Sobota', visits: 3 }, peakHour: null })
})

test('derives the visitors from the visits if the service sends no visitors', () => {
  const visits = [
    { createdAt: '2026-01-10T12:00:00Z', ip: '1', path: '/', country: 'pl' },
    { createdAt: '2026-01-12T12:00:00Z', ip: '2', path: '/o/5', country: 'UNKNOWN' },
    { createdAt: '2026-01-09T12:00:00Z', ip: '1', path: '/o/5', country: 'DE' },
  ]
  expect(statsOf({ visits, visitors: [] }).visitors).toMatchObject([
    { ip: '2', flag: '🌍', count: 1, mapViews: 0 },
    { ip: '1', flag: '🇵🇱', place: 'Polska', count: 2, mapViews: 1 },
  ])
  const visitors = Array.from({ length: 80 }, (_, index) => ({ ip: index, city: 'Łódź', regionName: 'łódzkie' }))
  const summed = statsOf({ visits, visitors }).visitors
  expect(summed).toHaveLength(50)
  expect(summed[0]).toMatchObject({ ip: '0', place: 'Łódź, łódzkie' })
})

test('weights the average price by area, and groups listings by country, city and district', () => {
  const flat = { propertyType: 'FLAT', city: 'Łódź', district: 'Bałuty' }
  const { offers } = statsOf({
    offers: [
      { ...flat, price: '500 000,50 zł', area: '50,5 m2' },
      { ...flat, price: 300_000, area: 100, district: 'other' },
      { ...flat, price: 1, area: 1, status: 'rejected' },
      { ...flat, price: 0, area: 50 },
      { propertyType: 'OFFICE', price: '800.000', area: 100, localityCountryCode: 'de ' },
      { propertyType: 'Mieszkanie', price: 100, area: 10 },
      { ...flat, price: 2500, area: 50, transactionType: 'RENT' },
    ],
  })
  expect(countTypes(offers)).toEqual({ ALL: 5, FLAT: 3, HOUSE: 0, PLOT: 0, PREMISES: 1 })
  const flats = viewMarket(offers, 'FLAT', {})
  expect(flats).toMatchObject({
    average: Math.round(800_000.5 / 150.5),
    count: 3,
    buckets: [{ key: 'PL', share: 100 }],
  })
  const titles = (place: object) => viewMarket(offers, 'ALL', place).buckets.map(({ title }) => title)
  expect(titles({})).toEqual(['DE', 'Polska'])
  expect(titles({ countryCode: 'PL' })).toEqual(['Łódź', 'Nieznane miasto'])
  expect(titles({ countryCode: 'PL', city: 'Łódź' })).toEqual(['Bałuty', 'Pozostałe'])
})
