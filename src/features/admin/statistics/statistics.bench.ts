import { type Bench, bestOfRounds } from '@/testing/bench'

import { viewMarket } from './marketView'
import { readStats } from './readStats'
import { countPeriod } from './series'

const DAY = 86_400_000
const now = Date.parse('2026-06-15T10:00:00Z')

const makeEvents = <Event>(count: number, make: (index: number) => Event) =>
  Array.from({ length: count }, (_, index) => ({
    createdAt: new Date(now - ((index * 7919) % 1500) * DAY).toISOString(),
    ...make(index),
  }))

const answer = JSON.stringify({
  success: true,
  timeline: {
    visits: makeEvents(5000, index => ({ ip: `10.0.0.${index % 900}`, path: '/', country: 'PL' })),
    offers: makeEvents(10_000, index => ({
      status: 'ACTIVE',
      propertyType: 'FLAT',
      price: 400_000 + index,
      area: 50,
      district: 'Mokotów',
      city: `Miasto ${index % 1000}`,
      localityCountry: 'Polska',
      localityCountryCode: 'PL',
    })),
    users: makeEvents(3000, () => ({})),
  },
})

const WORK = 'statistics of 10,000 listings and 5,000 visits'

export const statisticsBenches: Bench[] = [
  {
    name: `read the ${WORK}`,
    run: () => ({
      ms: bestOfRounds(() => readStats(JSON.parse(answer))),
      yardstick: 'JSON.parse alone',
      yardstickMs: bestOfRounds(() => JSON.parse(answer)),
    }),
  },
  {
    name: `another period of the ${WORK}`,
    run: () => {
      const stats = readStats(JSON.parse(answer))!
      return { ms: bestOfRounds(() => countPeriod('Ten Rok', stats, now)), yardstick: 'a frame', yardstickMs: 16 }
    },
  },
  {
    name: 'the market of 1,000 cities',
    run: () => {
      const { offers } = readStats(JSON.parse(answer))!
      const place = { countryCode: 'PL' }
      return { ms: bestOfRounds(() => viewMarket(offers, 'FLAT', place)), yardstick: 'a frame', yardstickMs: 16 }
    },
  },
]
