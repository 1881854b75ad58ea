import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useFxRateStore } from '@/data/money'
import { linesWithHouseNumber } from '@/domain/listing'
import { formatAmountWithCurrency, formatApproxLine, pricePerSquareMetre } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { addressOf } from '@/domain/places'
import { formatPolishNumber } from '@/domain/polishNumber'
import { NumberInTexts } from '@/listing-ui/place'
import { PriceBlock } from '@/listing-ui/price'
import { Pill, Text } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { useDraftCommission } from './useDraftCommission'

/** Title, price and additional costs. */
export function PriceSummary() {
  const { t } = useI18n()
  const rate = useFxRateStore(state => state.rate)
  const draft = useOfferStore(state => state.draft)
  const commission = useDraftCommission()
  const { priceCurrency: currency } = draft
  const isRent = draft.transactionType === 'RENT'
  const price = readLooseNumber(draft.price)
  const perMetre = pricePerSquareMetre(price, readLooseNumber(draft.area))
  const title = draft.title.trim()
  const deposit = readLooseNumber(draft.deposit)
  const fee = readLooseNumber(draft.adminFee)
  const feeLabel = isRent ? 'addOffer.step6.rentAdditionalFeesLabel' : 'addOffer.step6.adminFeeLabel'
  return (
    <View style={styles.summary}>
      {title !== '' && (
        <Text variant="title" numberOfLines={3}>
          {title}
        </Text>
      )}
      <NumberInTexts
        lines={linesWithHouseNumber(`${title}\n${draft.description}`, { ...draft, street: addressOf(draft) })}
      />
      <View style={styles.row}>
        <PriceBlock
          price={formatAmountWithCurrency(price, currency)}
          otherCurrency={formatApproxLine(price, currency, rate)}
          perSquareMetre={perMetre === null ? null : `${formatPolishNumber(perMetre)} ${currency} / m²`}
        >
          {isRent && <Text variant="label">{t('addOffer.step6.rentLabel')}</Text>}
        </PriceBlock>
        <Pill
          title={t(isRent ? 'addOffer.step6.transactionPill.rent' : 'addOffer.step6.transactionPill.sell')}
          color={isRent ? 'info' : 'accent'}
          isFilled
          size="large"
        />
      </View>
      {isRent && deposit > 0 && (
        <Text variant="caption">{t('addOffer.step6.depositLabel', { amount: formatPolishNumber(deposit) })}</Text>
      )}
      {fee > 0 && <Text variant="caption">{t(feeLabel, { amount: formatPolishNumber(fee) })}</Text>}
      {commission && (
        <Text variant="caption">
          {t('addOffer.step6.commissionSummary.label')}{' '}
          <Text style={styles.bold}>
            {commission.isZero
              ? t('addOffer.step6.commissionSummary.zero')
              : `${commission.percent} · ${commission.amount}`}
          </Text>
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  summary: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', justifyContent: 'space-between', gap: 12 },
  bold: { fontWeight: '700' },
})
