import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useFxRateStore } from '@/data/money'
import { type CurrencyCode, formatApproxLine, switchCurrency } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { CurrencySegmentControl } from '@/listing-ui/price'
import { AmountField, Text } from '@/ui'

import { useOfferStore } from '../../draft/store'

/** At most nine digits, in groups of three. */
export const AMOUNT_LENGTH = 11

/** The price, its currency, and about how much it is in the other one. */
export function PriceField() {
  const { t } = useI18n()
  const price = useOfferStore(({ draft }) => draft.price)
  const currency = useOfferStore(({ draft }) => draft.priceCurrency)
  const updateDraft = useOfferStore(state => state.updateDraft)
  const rate = useFxRateStore(state => state.rate)
  const rateDate = useFxRateStore(state => state.rateDate)
  const approximation = formatApproxLine(readLooseNumber(price), currency, rate)

  const changeCurrency = (chosen: CurrencyCode) => {
    const converted = switchCurrency(readLooseNumber(price), currency, chosen, rate)
    updateDraft({ priceCurrency: chosen, ...(converted > 0 && { price: String(converted) }) })
  }
  return (
    <View style={styles.price}>
      <CurrencySegmentControl value={currency} onChange={changeCurrency} />
      <AmountField
        placeholder={t('addOffer.step4.placeholders.amount')}
        value={price}
        onChange={typed => updateDraft({ price: typed })}
        isGrouped
        unit={currency}
        maxLength={AMOUNT_LENGTH}
      />
      {approximation && <Text variant="caption">{[approximation, rateDate].filter(Boolean).join(' · ')}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({ price: { gap: 10 } })
