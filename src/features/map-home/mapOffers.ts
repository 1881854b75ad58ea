import { useMemo } from 'react'

import { type AppLocale, useI18n } from '@/core/i18n'
import { oncePerRecord } from '@/core/oncePerRecord'
import { type Offer } from '@/domain/listing'
import { type MapOffer, toMapOffer } from '@/features/radar'

const read = () => oncePerRecord((raw: Offer) => ({ offer: toMapOffer(raw) }))

/** Both tabs show the same records, in one language at a time. */
const readers: Record<AppLocale, ReturnType<typeof read>> = { pl: read(), en: read(), ru: read() }

/** The listings that have a place on the map. */
export function useMapOffers(offers: readonly Offer[]): readonly MapOffer[] {
  const { locale } = useI18n()
  return useMemo(() => offers.map(raw => readers[locale](raw).offer).filter(offer => offer !== null), [offers, locale])
}

/** The earlier list when nothing in it changed, so that nothing is drawn again. */
export const keepSameList = <Item>(earlier: readonly Item[], items: readonly Item[]): readonly Item[] =>
  earlier.length === items.length && earlier.every((item, index) => item === items[index]) ? earlier : items
