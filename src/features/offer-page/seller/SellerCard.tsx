import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { StyleSheet, View } from 'react-native'

import { plural, type Translate, useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { usePersonTrail } from '@/listing-ui/person'
import { Icon, Text, type Theme, Touchable, useStyles } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { useExtraCosts } from '../price/usePriceTexts'
import { COMPANY_COLOR, SellerBadge } from './SellerBadge'
import { SellerProfile } from './SellerProfile'
import { describeSeller } from './sellerTexts'

/** Who sells; a tap opens his profile. */
export function SellerCard({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { sellerId, seller: profile, isSellerLoading } = useOfferPage()
  const seller = describeSeller(details, profile)
  const isCompany = seller.companyName !== null
  const trail = usePersonTrail()
  return (
    <>
      <Touchable
        onPress={() => trail.open(sellerId ?? 0)}
        disabled={sellerId === null}
        style={[styles.card, isCompany && { borderColor: COMPANY_COLOR }]}
      >
        <SellerBadge
          name={seller.name ?? t('offer.shared.sellerFallback')}
          isCompany={isCompany}
          rating={seller.rating}
        >
          <Text variant="caption" numberOfLines={1} style={styles.small}>
            {sellerLine(seller, isSellerLoading, t)}
          </Text>
          <CommissionLine details={details} />
        </SellerBadge>
        <View>
          <Icon icon={ChevronRight} size={16} color="textFaint" />
        </View>
      </Touchable>
      <SellerProfile trail={trail} seller={{ id: sellerId ?? 0, name: seller.personName ?? undefined }} />
    </>
  )
}

function sellerLine(
  { companyName, rating, reviewCount }: ReturnType<typeof describeSeller>,
  isLoading: boolean,
  t: Translate,
): string {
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
  const styles = useStyles(createStyles)
  const { commission } = details
  const { commission: amount } = useExtraCosts(details)
  if (!commission) return null
  return (
    <Text variant="badge" color={commission.isZero ? 'accent' : 'warning'} numberOfLines={2} style={styles.small}>
      {commission.isZero
        ? t('offer.detail.commission.ownerPillZero')
        : t('offer.detail.commission.ownerPillPercent', { percent: commission.percentLabel, amount })}
    </Text>
  )
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minWidth: 116,
      maxWidth: '56%',
      padding: 8,
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
    small: { fontSize: 11, lineHeight: 14 },
  })
