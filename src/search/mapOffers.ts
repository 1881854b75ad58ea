import { useMemo } from 'react'

import { type AppLocale, useI18n } from '@/core/i18n'
import { type Offer } from '@/domain/offer'
import { type MapOffer, toMapOffer } from '@/radar'

const known = new WeakMap<Offer, { locale: AppLocale; offer: MapOffer | null }>()

/** The listings that have a place on the map. The same record gives the same result until the language changes. */
export function useMapOffers(offers: readonly Offer[]): readonly MapOffer[] {
  const { locale } = useI18n()
  return useMemo(() => offers.map(offer => read(offer, locale)).filter(offer => offer !== null), [offers, locale])
}

function read(raw: Offer, locale: AppLocale): MapOffer | null {
  const earlier = known.get(raw)
  if (earlier?.locale === locale) return earlier.offer
  const offer = toMapOffer(raw)
  known.set(raw, { locale, offer })
  return offer
}

/** The earlier list when nothing in it changed, so that nothing is drawn again. */
export const keepSameList = <Item>(earlier: readonly Item[], items: readonly Item[]): readonly Item[] =>
  earlier.length === items.length && earlier.every((item, index) => item === items[index]) ? earlier : items
