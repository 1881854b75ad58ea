/*
 * Edits a commission either as a percentage or as an amount, in a single text field whose meaning
 * follows the draft's mode. Typing stores the raw text under the key of that mode, and leaving the
 * field runs the matching commit function with the price. The tile beside it previews the figure
 * that isn't being typed, computed from the same draft and price. The draft belongs to the parent,
 * so every change goes out through onChange.
 */
import { StyleSheet, View } from 'react-native'

import { type TextKey, type Translate, useI18n } from '@/core/i18n'
import {
  commitCommissionAmountDraft,
  commitCommissionPercentDraft,
  formatPercentLabel,
  previewAmountFromPercentDraft,
  previewPercentFromAmountDraft,
  switchCommissionMode,
} from '@/domain/money'
import { formatPolishNumber } from '@/domain/polishNumber'
import { AmountField, SegmentedControl, StatTile } from '@/ui'

import { type CommissionFieldProps } from './CommissionPair'
import { CommissionSteps } from './CommissionSteps'

/** One field for percent or amount, with a switch between them. The other value is shown beside it. */
export function CommissionSwitch(props: CommissionFieldProps) {
  const { value, onChange, price, currency, isZero, onFocusChange } = props
  const { t } = useI18n()
  // A draft without a mode counts as a percentage, here as in the switch and in otherFigure.
  const isAmount = value.mode === 'amount'
  const commit = isAmount ? commitCommissionAmountDraft : commitCommissionPercentDraft
  const [label, figure] = otherFigure(props, t)
  return (
    <>
      <SegmentedControl
        kind="choice"
        options={[
          { value: 'percent', title: '%', label: t('offer.edit.commission.label') },
          { value: 'amount', title: currency, label: t('offer.edit.commission.amountColOffer') },
        ]}
        value={value.mode ?? 'percent'}
        onChange={mode => onChange(switchCommissionMode(value, mode, price))}
      />
      <View style={styles.pair}>
        <View style={styles.column}>
          {/* One field for both, because switching to a second one would lose the focus and close the keyboard. */}
          <AmountField
            label={t(isAmount ? 'offer.edit.commission.amountColOffer' : 'offer.edit.commission.label')}
            value={isAmount ? value.amount : value.percent}
            onChange={typed => onChange({ ...value, [isAmount ? 'amount' : 'percent']: typed })}
            hasDecimals={!isAmount}
            unit={isAmount ? undefined : '%'}
            placeholder={isAmount ? '37000' : '2,5'}
            onFocus={() => onFocusChange(true)}
            onBlur={() => {
              onFocusChange(false)
              // Only here does the typed text reach the commit function. Until then the draft
              // holds it as typed, so that an unfinished entry such as "2," can stay in the field.
              onChange(commit(value, price))
            }}
          />
          <CommissionSteps value={value} onChange={onChange} price={price} />
        </View>
        <View style={styles.column}>
          <StatTile
            label={t(label)}
            value={figure ?? t('offer.edit.commission.amountEmpty')}
            note={t(isZero ? 'offer.edit.commission.amountHintZero' : 'offer.edit.commission.amountHintDefault')}
          />
        </View>
      </View>
    </>
  )
}

/** Returns the amount for a typed percentage, or the percentage for a typed amount. */
function otherFigure(
  { value, price, currency, isZero }: CommissionFieldProps,
  t: Translate,
): [label: TextKey, figure: string | null] {
  // This comes before the check of isZero, so a typed amount keeps its percentage in the tile even
  // when isZero is set.
  if (value.mode === 'amount') {
    // Only null means that there is no figure: a percentage of 0 is still formatted and shown.
    const percent = previewPercentFromAmountDraft(price, value.amount)
    return ['offer.edit.commission.label', percent === null ? null : formatPercentLabel(percent)]
  }
  if (isZero) return ['offer.edit.commission.amountColBuyer', t('offer.edit.commission.amountZero')]
  const amount = previewAmountFromPercentDraft(price, value.percent)
  // An amount of 0 becomes null, and the tile then shows its text for an empty amount instead of
  // "0 PLN".
  return ['offer.edit.commission.amountColOffer', amount > 0 ? `${formatPolishNumber(amount)} ${currency}` : null]
}

/**
 * Two columns of 140 with a gap of 12 need a width of 292. In a narrower space the tile wraps
 * below the field, and each column grows to the full width.
 */
const styles = StyleSheet.create({
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  column: { flexGrow: 1, flexBasis: 140, gap: 8 },
})
