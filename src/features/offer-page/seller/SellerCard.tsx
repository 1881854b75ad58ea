import { StyleSheet } from 'react-native'

import { plural, type Translate, useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { usePersonTrail } from '@/listing-ui/person'
import { Text } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { useExtraCosts } from '../price/usePriceTexts'
import { SellerBadge } from './SellerBadge'
import { SellerProfile } from './SellerProfile'
import { describeSeller, type Seller } from './sellerTexts'

/** The seller; a tap opens the profile. */
export function SellerCard({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { sellerId, seller: profile, isSellerLoading } = useOfferPage()
  const seller = describeSeller(details, profile)
  const trail = usePersonTrail()
  return (
    <>
      <SellerBadge seller={seller} onPress={sellerId === null ? undefined : () => trail.open(sellerId)}>
        <Text variant="caption" numberOfLines={isSellerLoading ? 1 : 2} style={styles.small}>
          {sellerLine(seller, isSellerLoading, t)}
        </Text>
        <CommissionLine details={details} />
      </SellerBadge>
      <SellerProfile trail={trail} seller={{ id: sellerId ?? 0, name: seller.personName ?? undefined }} />
    </>
  )
}

function sellerLine({ companyName, rating, reviewCount }: Seller, isLoading: boolean, t: Translate): string {
  const stars = rating.toFixed(1)
  if (isLoading) return t(companyName ? 'offer.detail.seller.agentLoading' : 'offer.detail.seller.sellerLoading')
  if (!companyName) return t('offer.detail.seller.ratingOnly', { rating: stars })
  if (reviewCount === 0) return t('offer.detail.seller.agentCard')
  return t(plural(reviewCount, ratingTexts), { rating: stars, count: reviewCount })
}

const ratingTexts = {
  one: 'offer.detail.seller.ratingReviewsOne',
  few: 'offer.detail.seller.ratingReviewsFew',
  many: 'offer.detail.seller.ratingReviewsMany',
} as const

function CommissionLine({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { commission } = details
  const { commission: amount } = useExtraCosts(details)
  if (!commission) return null
  return (
    <Text variant="badge" color={commission.isZero ? 'accent' : 'warning'}>
      {commission.isZero
        ? t('offer.detail.commission.ownerPillZero')
        : t('offer.detail.commission.ownerPillPercent', {
            percent: commission.percentLabel,
            // Non-breaking spaces, because half of an amount at the end of a line looks like another amount.
            amount: amount?.replaceAll(' ', '\u00a0'),
          })}
    </Text>
  )
}

const styles = StyleSheet.create({ small: { fontSize: 11, lineHeight: 14 } })
