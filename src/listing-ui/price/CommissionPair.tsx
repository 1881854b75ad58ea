import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import {
  commissionAmountBesidePercent,
  commitCommissionAmountDraft,
  commitCommissionPercentDraft,
  formatPercentLabel,
  previewPercentFromAmountDraft,
} from '@/domain/money'
import { AmountField, Text } from '@/ui'

import { type CommissionFieldsProps } from './CommissionFields'
import { CommissionSteps } from './CommissionSteps'

export type CommissionFieldProps = CommissionFieldsProps & {
  isZero: boolean
  onFocusChange: (isFocused: boolean) => void
}

/** Percent and amount side by side. Typing one updates the other. */
export function CommissionPair(props: CommissionFieldProps) {
  const { value, onChange, price, currency, isZero, onFocusChange } = props
  const { t } = useI18n()
  const [typedAmount, setTypedAmount] = useState<string | null>(null)
  const amount = typedAmount ?? commissionAmountBesidePercent(value, price)
  const share = previewPercentFromAmountDraft(price, amount)
  return (
    <>
      <Text variant="caption">{t('addOffer.step4.commission.dualInputHint')}</Text>
      <View style={styles.pair}>
        <View style={styles.column}>
          <AmountField
            label={t('addOffer.step4.commission.label')}
            value={value.percent}
            onChange={percent => onChange({ ...value, percent })}
            hasDecimals
            unit="%"
            placeholder="2,5"
            onFocus={() => onFocusChange(true)}
            onBlur={() => {
              onFocusChange(false)
              onChange(commitCommissionPercentDraft(value, price))
            }}
          />
          <CommissionSteps value={value} onChange={onChange} price={price} />
        </View>
        <View style={styles.column}>
          <AmountField
            label={t('addOffer.step4.commission.amountLabelFromPrice', { currency })}
            value={amount}
            onChange={typed => {
              setTypedAmount(typed)
              onChange({ ...value, amount: typed })
            }}
            placeholder="37000"
            onFocus={() => onFocusChange(true)}
            onBlur={() => {
              onFocusChange(false)
              setTypedAmount(null)
              if (typedAmount !== null) onChange(commitCommissionAmountDraft(value, price))
            }}
          />
          <Text variant="caption" numberOfLines={3}>
            {isZero
              ? t('addOffer.step4.commission.amountHintZero')
              : share !== null && share > 0
                ? t('addOffer.step4.commission.amountSyncPercent', { percent: formatPercentLabel(share) })
                : t('addOffer.step4.commission.amountHintDefault')}
          </Text>
        </View>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  // One under the other where the labels have no room.
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  column: { flexGrow: 1, flexBasis: 140, gap: 8 },
})
