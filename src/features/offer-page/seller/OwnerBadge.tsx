import { type ListingDetails } from '@/domain/listing'
import { Text } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { SellerBadge } from './SellerBadge'
import { describeSeller } from './sellerTexts'

/** Shows the owner how others see them. */
export function OwnerBadge({ details }: { details: ListingDetails }) {
  const seller = describeSeller(details, useOfferPage().seller)
  const { companyName, personName } = seller
  return (
    <SellerBadge seller={seller}>
      {companyName && personName && personName !== companyName && (
        <Text variant="caption" numberOfLines={1}>
          {personName}
        </Text>
      )}
    </SellerBadge>
  )
}
