import { oncePerRecord } from '@/core/oncePerRecord'
import { formatMarkerPriceCompact, resolveOfferDisplayAmount, resolveOfferListingPrice } from '@/domain/money'
import { type MoneyContext } from '@/data/money'
import { readId } from '@/domain/listing'
import { resolveIsExactLocation } from '@/domain/places'
import { getPublicMapPresentation, type PublicMapPresentation } from '@/domain/publicPosition'
import { type MapCircle, type MapMarker, type MarkerLook } from '@/platform/map'
import {
  type MapOffer,
  offerMarkerAccent,
  offerTransactionTypeMatches,
  radarPrivacyCircleStyle,
} from '@/features/radar'

type Money = Pick<MoneyContext, 'preference' | 'rate'>

const pin = (source: number): MarkerLook => ({ kind: 'picture', source })

const pins = {
  sell: pin(require('../../../../assets/map-pins/sell.png')),
  rent: pin(require('../../../../assets/map-pins/rent.png')),
  selected: pin(require('../../../../assets/map-pins/selected.png')),
}

/** Where the map shows the listing: a hidden address lies somewhere in a circle, also for its owner. */
export const publicPositionOf = ({ id, lat, lng, raw }: MapOffer): PublicMapPresentation =>
  getPublicMapPresentation({
    lat,
    lng,
    offerId: readId(id),
    isExactLocation: resolveIsExactLocation(raw.isExactLocation),
    viewerIsOwner: false,
  })

type DrawnOffer = { marker: MapMarker; circle?: MapCircle }

/** Draws each listing once, in whatever list it appears: a marker that stays the same costs the map nothing. */
export const makeOfferDrawer = (money: Money) => ({
  plain: oncePerRecord((offer: MapOffer) => drawOffer(offer, false, money)),
  selected: oncePerRecord((offer: MapOffer) => drawOffer(offer, true, money)),
})

type OfferDrawer = ReturnType<typeof makeOfferDrawer>

export function buildOfferMapLayer(
  offers: readonly MapOffer[],
  selectedIndex: number,
  drawer: OfferDrawer,
): { markers: MapMarker[]; circles: MapCircle[] } {
  const drawn = offers.map((offer, index) => drawer[index === selectedIndex ? 'selected' : 'plain'](offer))
  return { markers: drawn.map(({ marker }) => marker), circles: drawn.flatMap(({ circle }) => circle ?? []) }
}

function drawOffer(offer: MapOffer, isSelected: boolean, money: Money): DrawnOffer {
  const id = String(offer.id)
  const color = offerMarkerAccent(offer.raw)
  const { latitude, longitude, mode, circleRadiusM } = publicPositionOf(offer)
  const marker: MapMarker = {
    id,
    latitude,
    longitude,
    look: isSelected ? pins.selected : offerTransactionTypeMatches(offer.raw, 'RENT') ? pins.rent : pins.sell,
    title: priceLabel(offer, money),
    zIndex: isSelected ? 3 : 2,
  }
  if (mode === 'pin') return { marker }
  const circle: MapCircle = {
    id,
    center: { latitude, longitude },
    radiusMeters: circleRadiusM,
    zIndex: isSelected ? 2 : 1,
    ...radarPrivacyCircleStyle(color, isSelected),
  }
  return { marker, circle }
}

function priceLabel({ raw }: MapOffer, { preference, rate }: Money): string {
  const { amount, currency, plnAmount } = resolveOfferListingPrice(raw, rate)
  const { displayAmount } = resolveOfferDisplayAmount({
    amount,
    listingCurrency: currency,
    pricePln: plnAmount,
    displayPreference: preference,
    rate,
  })
  return formatMarkerPriceCompact(displayAmount)
}
