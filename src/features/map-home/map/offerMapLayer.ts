import { memoizeWeak } from '@/core/memo'
import { type MoneyContext } from '@/data/money'
import { type MapListing } from '@/domain/listing'
import { formatMarkerPriceCompact, resolveOfferDisplayAmount } from '@/domain/money'
import { transactionLook } from '@/listing-ui'
import { type MapCircle, type MapMarker, type MarkerLook } from '@/platform/map'
import { withAlpha } from '@/ui'

import { publicPositionOf } from './publicPositionOf'

type Money = Pick<MoneyContext, 'preference' | 'rate'>

const pin = (source: number): MarkerLook => ({ kind: 'picture', source })

const pins = {
  SELL: pin(require('../../../../assets/map-pins/sell.png')),
  RENT: pin(require('../../../../assets/map-pins/rent.png')),
  selected: pin(require('../../../../assets/map-pins/selected.png')),
}

type DrawnListing = { marker: MapMarker; circle?: MapCircle }

/** Creates each listing's marker only once for all lists, because the map skips markers that are the same object. */
export const createMarkerFactory = (money: Money) => ({
  plain: memoizeWeak((listing: MapListing) => draw(listing, false, money)),
  selected: memoizeWeak((listing: MapListing) => draw(listing, true, money)),
})

type Drawer = ReturnType<typeof createMarkerFactory>

export function buildMapLayer(
  listings: readonly MapListing[],
  selectedIndex: number,
  drawer: Drawer,
): { markers: MapMarker[]; circles: MapCircle[] } {
  const drawn = listings.map((listing, index) => drawer[index === selectedIndex ? 'selected' : 'plain'](listing))
  return { markers: drawn.map(({ marker }) => marker), circles: drawn.flatMap(({ circle }) => circle ?? []) }
}

function draw(listing: MapListing, isSelected: boolean, money: Money): DrawnListing {
  const id = String(listing.id)
  const { latitude, longitude, mode, circleRadiusM } = publicPositionOf(listing)
  const marker: MapMarker = {
    id,
    latitude,
    longitude,
    look: isSelected ? pins.selected : pins[listing.transactionType ?? 'SELL'],
    title: priceLabel(listing, money),
    zIndex: isSelected ? 3 : 2,
  }
  if (mode === 'pin') return { marker }
  const { color } = transactionLook(listing.transactionType)
  const circle: MapCircle = {
    id,
    center: { latitude, longitude },
    radiusMeters: circleRadiusM,
    zIndex: isSelected ? 2 : 1,
    strokeColor: withAlpha(color, isSelected ? 0.55 : 0.32),
    fillColor: withAlpha(color, isSelected ? 0.14 : 0.07),
    strokeWidth: isSelected ? 1.6 : 1,
  }
  return { marker, circle }
}

function priceLabel({ price }: MapListing, { preference, rate }: Money): string {
  const { displayAmount } = resolveOfferDisplayAmount({
    amount: price.amount,
    listingCurrency: price.currency,
    pricePln: price.servicePln,
    displayPreference: preference,
    rate,
  })
  return formatMarkerPriceCompact(displayAmount)
}
