import { type Search, thresholdOf, transactionTitle } from './searches'

/** The same search, repeated. */
export type Pattern = {
  key: string
  count: number
  /** Percent of all saved searches. */
  share: number
  title: string
  subtitle: string
  /** Time of the latest one; empty if unknown. */
  savedAt: string
}

export type Frequency = { dimension: string; value: string; count: number; share: number }

export type SearchPatterns = {
  /** Number of saved searches, without the radar's current criteria. */
  kept: number
  patterns: readonly Pattern[]
  frequencies: readonly Frequency[]
  /** Reliability of the findings, in percent. */
  probability: number
  probabilityLabel: string
}

export function findPatterns(searches: readonly Search[]): SearchPatterns {
  const kept = searches.filter(({ isCurrent }) => !isCurrent)
  const patterns = groupEqual(kept)
  const cities = rank(
    'Miasto',
    kept.map(({ wishes }) => wishes.city),
    5,
  )
  const transactions = kept.map(({ wishes }) => transactionTitle(wishes.transaction))
  const types = kept.map(({ wishes }) => wishes.propertyType)
  return {
    kept: kept.length,
    patterns,
    frequencies: [...cities, ...rank('Transakcja', transactions, 2), ...rank('Typ', types, 3)].slice(0, 8),
    ...estimate(searches.length, kept.length, patterns[0]?.share ?? 0, cities[0]?.share ?? 0),
  }
}

const shareOf = (count: number, all: number) => Math.round((count / all) * 100)

/** Ignores the order of the districts and the time. */
function fingerprint({ wishes }: Search): string {
  const { transaction, city, districts, propertyType, maxPrice, minArea, minYear } = wishes
  const limits = [maxPrice ?? 0, minArea ?? 0, minYear ?? 0, thresholdOf(wishes)]
  return JSON.stringify([transaction === 'RENT', city, [...districts].sort(), propertyType, ...limits])
}

function groupEqual(kept: readonly Search[]): Pattern[] {
  const groups = new Map<string, Pattern>()
  for (const search of kept) {
    const key = fingerprint(search)
    const { title, subtitle, savedAt } = search
    const group = groups.get(key) ?? { key, count: 0, share: 0, title, subtitle, savedAt }
    const count = group.count + 1
    const latest = savedAt > group.savedAt ? savedAt : group.savedAt
    groups.set(key, { ...group, count, share: shareOf(count, kept.length), savedAt: latest })
  }
  return [...groups.values()].sort((a, b) => b.count - a.count || compareTimes(a.savedAt, b.savedAt))
}

/** Sorts unknown times first, then the latest. */
function compareTimes(a: string, b: string): number {
  if (a === b) return 0
  if (!a || !b) return a ? 1 : -1
  return a > b ? -1 : 1
}

/** The most frequent values; equally frequent ones in the order in which they appeared. */
function rank(dimension: string, values: readonly string[], limit: number): Frequency[] {
  return countValues(values)
    .slice(0, limit)
    .map(([value, count]) => ({ dimension, value, count, share: shareOf(count, values.length) }))
}

export function countValues(values: readonly string[]): [value: string, count: number][] {
  const counts = new Map<string, number>()
  for (const value of values) if (value) counts.set(value, (counts.get(value) ?? 0) + 1)
  return [...counts].sort(([, a], [, b]) => b - a)
}

const MAX_SURE = 92

function estimate(all: number, kept: number, topPattern: number, topCity: number) {
  if (all === 0) return { probability: 12, probabilityLabel: 'Bardzo niska' }
  if (kept === 0) return { probability: 28, probabilityLabel: 'Niska (tylko bieżące ustawienia)' }
  const sum = 22 + Math.min(35, 6 * kept) + (28 * topPattern) / 100 + (topCity >= 60 ? 12 : 0)
  const probability = Math.round(Math.min(MAX_SURE, sum))
  return { probability, probabilityLabel: probability >= 75 ? 'Wysoka' : probability >= 50 ? 'Średnia' : 'Niska' }
}
