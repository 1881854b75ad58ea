import { type Service } from '../lib/service'
import { DAY } from '../lib/time'
import { SeededRandom } from './generators/seededRandom'

const VISITS = 2500
/** IP ranges reserved for documentation. */
const NETWORKS = ['192.0.2', '198.51.100', '203.0.113']
const COUNTRIES = [...Array<string>(17).fill('PL'), 'DE', 'GB', 'CZ']

export function addVisits({ db }: Service, now: number): void {
  const dice = new SeededRandom('visits')
  const times = Array.from({ length: VISITS }, () => now - Math.round(dice.next() ** 1.5 * 395 * DAY))
  times.sort((a, b) => a - b)
  for (const createdAt of times) {
    const path = dice.chance(0.45) ? '/' : dice.chance(0.9) ? `/o/${dice.whole(1, 400)}` : '/regulamin'
    const ip = `${dice.pick(NETWORKS)}.${dice.whole(1, 254)}`
    db.insert('pageVisits', { createdAt, ip, path, country: dice.pick(COUNTRIES) })
  }
}
