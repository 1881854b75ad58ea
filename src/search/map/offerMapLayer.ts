import {
  formatMarkerPriceCompact,
  type MoneyContext,
  resolveOfferDisplayAmount,
  resolveOfferListingPrice,
} from '@/domain/money'
import { readId } from '@/domain/offer'
import { resolveIsExactLocation } from '@/domain/places'
import { getPublicMapPresentation, type PublicMapPresentation } from '@/domain/publicPosition'
import { type MapCircle, type MapMarker, type MarkerLook } from '@/platform/map'
import { type MapOffer, offerMarkerAccent, offerTransactionTypeMatches, radarPrivacyCircleStyle } from '@/radar'

type Money = Pick<MoneyContext, 'preference' | 'rate'>

const pin = (source: number): MarkerLook => ({ kind: 'picture', source })

const pins = {
  sell: pin(require('../../../assets/map-pins/sell.png')),
  rent: pin(require('../../../assets/map-pins/rent.png')),
  selected: pin(require('../../../assets/map-pins/selected.png')),
}

export type OfferMapLayer = { markers: readonly MapMarker[]; circles: readonly MapCircle[] }

/** Where the map shows the listing: a hidden address lies somewhere in a circle, also for its owner. */
export const publicPositionOf = ({ id, lat, lng, raw }: MapOffer): PublicMapPresentation =>
  getPublicMapPresentation({
    lat,
    lng,
    offerId: readId(id),
    isExactLocation: resolveIsExactLocation(raw.isExactLocation),
    viewerIsOwner: false,
  })

/** Nothing is selected yet: a change of the selection then costs two markers, not thousands. */
export function buildOfferMapLayer(offers: readonly MapOffer[], money: Money): OfferMapLayer {
  const drawn = offers.map(offer => drawOffer(offer, false, money))
  return { markers: drawn.map(({ marker }) => marker), circles: drawn.flatMap(({ circle }) => circle ?? []) }
}

export function selectOffer(
  { markers, circles }: OfferMapLayer,
  offer: MapOffer | undefined,
  money: Money,
): OfferMapLayer {
  if (!offer) return { markers, circles }
  const drawn = drawOffer(offer, true, money)
  const replace = <Item extends { id: string }>(items: readonly Item[], item: Item | undefined) =>
    item ? items.map(other => (other.id === item.id ? item : other)) : items
  return { markers: replace(markers, drawn.marker), circles: replace(circles, drawn.circle) }
}

function drawOffer(offer: MapOffer, isSelected: boolean, money: Money): { marker: MapMarker; circle?: MapCircle } {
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
  const center = { latitude, longitude }
  const zIndex = isSelected ? 2 : 1
  return {
    marker,
    circle: { id, center, radiusMeters: circleRadiusM, zIndex, ...radarPrivacyCircleStyle(color, isSelected) },
  }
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
