import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { Text, type Theme, useStyles } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { YieldPill } from '../price/YieldPill'
import { COMPANY_COLOR, SellerBadge } from './SellerBadge'
import { describeSeller } from './sellerTexts'

/** What the owner sees beside the price: how others see him, and what the property could earn. */
export function OwnerColumn({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { companyName, personName, name, rating } = describeSeller(details, useOfferPage().seller)
  return (
    <View style={styles.column}>
      <View style={[styles.badge, companyName !== null && { borderColor: COMPANY_COLOR }]}>
        <SellerBadge name={name ?? t('offer.shared.sellerFallback')} isCompany={companyName !== null} rating={rating}>
          {companyName && personName && personName !== companyName && (
            <Text variant="caption" numberOfLines={1}>
              {personName}
            </Text>
          )}
        </SellerBadge>
      </View>
      <YieldPill details={details} />
    </View>
  )
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    column: { width: 140, gap: 10, alignItems: 'flex-end' },
    badge: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'stretch',
      gap: 8,
      padding: 8,
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
  })
