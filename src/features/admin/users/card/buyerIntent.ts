import { type JsonRecord } from '@/core/read'

import { formatCount } from '../../shared/formatCount'
import { formatPriceCap, propertyPhrase, readSearches, readWishes, type Search, thresholdOf } from './searches'
import { countValues, findPatterns, type SearchPatterns } from './searchPatterns'

export type BuyerIntent = SearchPatterns & {
  /** One sentence. */
  headline: string
  bullets: readonly string[]
  confidence: 'high' | 'medium' | 'low'
}

/** Sums up a user's search criteria as a buyer, and how reliable they are. `rate` is in PLN for 1 EUR. */
export function describeBuyer(user: JsonRecord, rate?: number): BuyerIntent {
  const searches = readSearches(user, rate)
  const found = findPatterns(searches)
  if (searches.length === 0) return { ...found, ...nothingKnown }
  return {
    ...found,
    headline: writeHeadline(searches),
    bullets: writeBullets(searches, found),
    confidence: found.probability >= 70 ? 'high' : found.probability >= 45 ? 'medium' : 'low',
  }
}

const nothingKnown = {
  headline: 'Brak zapisanych parametrów wyszukiwania — profil kupującego nie jest jeszcze zdefiniowany.',
  bullets: ['Użytkownik nie skonfigurował radaru ani nie ma historii kalibracji w systemie.'],
  confidence: 'low',
  probability: 0,
  probabilityLabel: 'Brak danych',
} as const

const mostFrequent = (values: readonly string[]) => countValues(values)[0]?.[0] ?? ''

/** Ignores null, and values that aren't above 0. */
function median(values: readonly (number | null)[]): number | null {
  const sorted = values.filter(value => value !== null && value > 0).sort((a, b) => a! - b!) as number[]
  const middle = sorted.length / 2
  if (sorted.length === 0) return null
  return sorted.length % 2 === 1 ? sorted[Math.floor(middle)]! : (sorted[middle - 1]! + sorted[middle]!) / 2
}

function writeHeadline(searches: readonly Search[]): string {
  const wishes = searches.map(search => search.wishes)
  const isForRent = mostFrequent(wishes.map(({ transaction }) => (transaction === 'RENT' ? 'RENT' : 'SELL'))) === 'RENT'
  const property = propertyPhrase(mostFrequent(wishes.map(({ propertyType }) => propertyType))) ?? 'nieruchomości'
  const cities = [...new Set(wishes.map(({ city }) => city).filter(Boolean))].slice(0, 3)
  const others = cities.length > 1 ? ` (+${cities.length - 1} inne)` : ''
  const budget = median(wishes.map(({ maxPrice }) => maxPrice))
  const area = median(wishes.map(({ minArea }) => minArea))
  const requirements = countValues(wishes.flatMap(each => each.requirements)).slice(0, 3)
  return [
    `Najprawdopodobniej szuka ${property} na ${isForRent ? 'wynajmu' : 'zakupu (sprzedaż)'}`,
    ` w ${cities.length > 0 ? cities[0] + others : 'nieokreślonej lokalizacji'}`,
    budget !== null && `, budżet ${formatPriceCap(budget, isForRent ? 'RENT' : 'SELL')}`,
    area !== null && `, min. ok. ${Math.round(area)} m²`,
    requirements.length > 0 && `, z preferencją: ${requirements.map(([name]) => name).join(', ')}`,
    '.',
  ]
    .filter(Boolean)
    .join('')
}

function writeBullets(searches: readonly Search[], found: SearchPatterns): string[] {
  const { kept, patterns, frequencies, probability, probabilityLabel } = found
  const [top] = patterns
  const current = searches.find(({ isCurrent }) => isCurrent)
  const threshold = median(searches.map(({ wishes }) => thresholdOf(wishes)).filter(percent => percent >= 50))
  const history = top
    ? [
        `Łącznie ${formatCount(kept, 'zapisane wyszukiwanie', 'zapisane wyszukiwania', 'zapisanych wyszukiwań')} w historii — najczęściej: „${top.title}” (${top.count}×, ${top.share}%).`,
        ...frequencies
          .slice(0, 4)
          .map(({ dimension, value, count, share }) => `${dimension}: ${value} — ${count}× (${share}% wyszukiwań).`),
      ]
    : [
        'Na podstawie bieżących ustawień radaru (brak pełnej historii na serwerze — wymaga POST /api/radar/search-history).',
      ]
  return [
    ...history,
    `Prawdopodobieństwo profilu kupującego: ${probability}% (${probabilityLabel}).`,
    ...(current
      ? [
          current.wishes.isPushOn
            ? 'Radar z powiadomieniami jest włączony — klient aktywnie śledzi rynek.'
            : 'Radar skonfigurowany, ale powiadomienia push są wyłączone.',
        ]
      : []),
    ...(threshold === null ? [] : [`Typowy próg dopasowania ofert: ok. ${Math.round(threshold)}%.`]),
  ]
}

const transactions: Record<string, string> = { RENT: 'Wynajem', SELL: 'Sprzedaż' }

/** The radar's current criteria, row by row. */
export function describePreference(preference: JsonRecord): readonly { label: string; value: string }[] {
  const wishes = readWishes(preference)
  const { transaction, city, districts, propertyType, maxPrice, minArea, minYear, threshold, requirements, area } =
    wishes
  const rows: [label: string, value: string][] = [
    ['Radar / push', wishes.isPushOn ? 'Włączony' : 'Wyłączony'],
    ['Transakcja', transactions[transaction] ?? (transaction || '—')],
    ['Miasto', city || '—'],
    ['Dzielnice', districts.join(', ') || 'Całe miasto'],
    ['Typ nieruchomości', propertyPhrase(propertyType) ?? '—'],
    ['Cena max.', formatPriceCap(maxPrice, transaction)],
    ['Pow. min.', minArea !== null && minArea > 0 ? `${minArea} m²` : '—'],
    ['Rok budowy min.', minYear !== null && minYear > 1900 ? String(Math.round(minYear)) : '—'],
    ['Próg dopasowania', `${threshold ?? '—'}%`],
    ['Wymagania', requirements.join(', ') || 'Brak'],
  ]
  if (area) {
    const spot = `${area.lat.toFixed(4)}, ${area.lng.toFixed(4)}`
    rows.push(['Obszar mapy', area.radius === null ? spot : `${spot} · ${area.radius} km`])
  }
  return rows.map(([label, value]) => ({ label, value }))
}
