import { firstFilled, readText } from '@/core/read'
import { type Offer, withoutHouseNumber } from '@/domain/listing'

/** The text as the service stores it while the listing's address is hidden. */
export function hideNumber(text: string, offer: Offer): string {
  const street = readText(firstFilled(offer.street, offer.addressStreet))
  return withoutHouseNumber(text, `${street} ${readText(offer.buildingNumber)}`)
}
