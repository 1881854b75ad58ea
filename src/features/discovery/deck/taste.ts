import { type TextKey } from '@/core/i18n'

import { type DiscoveryCard } from './discoveryCard'

export type SwipeDirection = 'left' | 'right' | 'up'

type Counts = ReadonlyMap<string, number>

/** The user's taste, learned during one visit. */
export type DiscoveryTasteProfile = {
  likedLocations: Counts
  dislikedLocations: Counts
  /** In PLN; null before the first like. */
  medianLikedPrice: number | null
  medianLikedArea: number | null
}

export const NO_TASTE: DiscoveryTasteProfile = {
  likedLocations: new Map(),
  dislikedLocations: new Map(),
  medianLikedPrice: null,
  medianLikedArea: null,
}

type Tasted = Pick<DiscoveryCard, 'location' | 'pricePln' | 'area'>

/** The district, where there is one. */
const placeOf = ({ location }: Tasted) => location.split(',')[0]!.trim().toLowerCase()

const countUp = (counts: Counts, place: string): Counts => new Map(counts).set(place, (counts.get(place) ?? 0) + 1)

/** A moving average, in which the latest likes count most. */
const follow = (median: number | null, value: number) =>
  median === null ? value : Math.round(0.72 * median + 0.28 * value)

export function learnTaste(
  profile: DiscoveryTasteProfile,
  card: Tasted,
  direction: SwipeDirection,
): DiscoveryTasteProfile {
  const place = placeOf(card)
  if (direction === 'left') return { ...profile, dislikedLocations: countUp(profile.dislikedLocations, place) }
  return {
    ...profile,
    likedLocations: countUp(profile.likedLocations, place),
    medianLikedPrice: follow(profile.medianLikedPrice, card.pricePln),
    medianLikedArea: follow(profile.medianLikedArea, card.area),
  }
}

/** How well a listing matches the taste, from 35 to 98, with the first reason for or against it. */
export function tasteMatch(card: Tasted, profile: DiscoveryTasteProfile): { score: number; reason: TextKey } {
  const { likedLocations, dislikedLocations, medianLikedPrice, medianLikedArea } = profile
  const place = placeOf(card)
  const likes = likedLocations.get(place) ?? 0
  const dislikes = dislikedLocations.get(place) ?? 0
  let score = 50
  let reason: TextKey | undefined
  const weigh = (points: number, because?: TextKey) => {
    score += points
    reason ??= because
  }

  if (likes > 0) weigh(Math.min(18, 5 * likes), 'discovery.match.location')
  if (dislikes > 0) weigh(-Math.min(20, 6 * dislikes), 'discovery.match.rareLocation')
  if (medianLikedPrice && card.pricePln > 0) {
    const distance = Math.abs(card.pricePln - medianLikedPrice) / medianLikedPrice
    if (distance <= 0.2) weigh(12, 'discovery.match.price')
    else if (distance > 0.45) weigh(-10)
  }
  if (medianLikedArea && card.area > 0 && Math.abs(card.area - medianLikedArea) / medianLikedArea <= 0.25) {
    weigh(10, 'discovery.match.area')
  }
  return { score: Math.min(98, Math.max(35, score)), reason: reason ?? 'discovery.match.trying' }
}
