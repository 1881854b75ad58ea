import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type Listing, type ListingDetails } from '@/domain/listing'
import { isMarketKnown, marketCheck, plnPriceOf } from '@/domain/money'
import { PriceBlock } from '@/listing-ui/price'
import { Pill, Text } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { useExtraCosts, usePriceTexts } from './usePriceTexts'

export function PriceColumn() {
  const { t } = useI18n()
  const { listing } = useOfferPage()
  const { primary, secondary, beforeDiscount } = usePriceTexts(listing)
  return (
    <PriceBlock
      label={t('offer.detail.labels.offerPrice')}
      price={primary}
      otherCurrency={secondary}
      discountPercent={listing.discountPercent}
      listedPriceLabel={beforeDiscount}
    />
  )
}

/** Price per m², market comparison and monthly fee. */
export function PriceNotes() {
  const { listing, details } = useOfferPage()
  const { perMetre } = usePriceTexts(listing)
  return (
    <View style={styles.row}>
      {perMetre && (
        <Text variant="label" color="textMuted">
          {perMetre}
        </Text>
      )}
      <MarketPill listing={listing} />
      {details && <FeePill details={details} />}
    </View>
  )
}

const marketLooks = {
  low: { title: 'offer.shared.market.bargain', color: 'accent' },
  usual: { title: 'offer.shared.market.market', color: 'warning' },
  high: { title: 'offer.shared.market.luxury', color: 'danger' },
} as const

/** Compares the price with others in the city. */
function MarketPill({ listing }: { listing: Listing }) {
  const { t } = useI18n()
  const { rate } = useMoneyContext()
  const { price, area, city } = listing
  const check = isMarketKnown(listing) ? marketCheck({ pricePln: plnPriceOf(price, rate), area, city }) : null
  if (!check) return null
  const { title, color } = marketLooks[check.level]
  return <Pill title={t(title)} color={color} hasDot isUpperCase />
}

function FeePill({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { adminFee } = useExtraCosts(details)
  return adminFee && <Pill title={t('offer.detail.adminFeePill', { amount: adminFee })} color="accent" />
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 6 },
})
