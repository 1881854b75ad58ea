import { useI18n } from '@/core/i18n'
import { formatPolishNumber } from '@/domain/polishNumber'
import { AmountField, SegmentedControl, StepButtons } from '@/ui'

import { type useBidForm } from './useBidForm'

const STEP = 5000

type AmountSectionProps = {
  form: Pick<ReturnType<typeof useBidForm>, 'amountText' | 'setAmountText' | 'financing' | 'setFinancing'>
  hasFinancing: boolean
  disabled: boolean
}

export function AmountSection({ form, hasFinancing, disabled }: AmountSectionProps) {
  const { t } = useI18n()
  const { amountText, setAmountText, financing, setFinancing } = form
  const size = formatPolishNumber(STEP)
  return (
    <>
      <AmountField
        label={t('dealroom.bid.yourProposal')}
        placeholder={t('dealroom.bid.amountPlaceholder')}
        value={amountText}
        onChange={setAmountText}
        unit="PLN"
        isGrouped
        maxLength={12}
        disabled={disabled}
      />
      <StepButtons
        value={amountText === '' ? null : Number(amountText)}
        onChange={amount => setAmountText(String(amount))}
        steps={[-STEP, STEP]}
        titleOf={step => `${step < 0 ? '−' : '+'} ${size}`}
        labelOf={step => t(step < 0 ? 'dealroom.bid.decreaseA11y' : 'dealroom.bid.increaseA11y', { amount: size })}
        disabled={disabled}
      />
      {hasFinancing && (
        <SegmentedControl
          kind="choice"
          options={[
            { value: 'CASH', title: t('dealroom.bid.financing.cash') },
            { value: 'CREDIT', title: t('dealroom.bid.financing.credit') },
          ]}
          value={financing}
          onChange={setFinancing}
        />
      )}
    </>
  )
}
