import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type ListingDetails } from '@/domain/listing'
import { isMarketKnown, plnPriceOf, yearlyYield } from '@/domain/money'
import { Text, type Theme, useStyles } from '@/ui'

/** For the owner of a listing for sale: the yearly yield if the property were rented out. */
export function YieldPill({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { rate } = useMoneyContext()
  const { price, area, city, adminFee } = details
  const percent = yearlyYield({ pricePln: plnPriceOf(price, rate), area, city }, adminFee)
  if (!isMarketKnown(details) || percent === 0) return null
  return (
    <View style={styles.pill}>
      <Text variant="badge" color="info">
        {t('offer.detail.roi.label')}
      </Text>
      <Text variant="price" color="info">{`${Math.round(percent * 10) / 10}%`}</Text>
      <Text variant="badge" color="info" style={styles.period}>
        {t('offer.detail.roi.sub')}
      </Text>
    </View>
  )
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    pill: {
      minWidth: 118,
      alignItems: 'center',
      paddingVertical: 6,
      paddingHorizontal: 8,
      borderRadius: radius.large,
      backgroundColor: colors.infoSoft,
    },
    period: { textTransform: 'uppercase' },
  })
