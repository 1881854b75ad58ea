/*
 * Shows two buttons that move the commission by one step in percent, down or up. The draft stays
 * with the parent: a press goes through adjustCommission together with the price, and the result
 * is handed to onChange.
 */
import { useI18n } from '@/core/i18n'
import {
  adjustCommission,
  AGENT_COMMISSION_DEFAULT_PERCENT,
  AGENT_COMMISSION_STEP_PERCENT,
  formatPercentLabel,
  parseAgentCommissionPercent,
} from '@/domain/money'
import { StepButtons, Text } from '@/ui'

import { type CommissionFieldsProps } from './CommissionFields'

/**
 * The sign tells the two steps apart: labelOf reads a negative one as "less".
 */
const STEPS = [-AGENT_COMMISSION_STEP_PERCENT, AGENT_COMMISSION_STEP_PERCENT]
const SIZE = formatPercentLabel(AGENT_COMMISSION_STEP_PERCENT)

type CommissionStepsProps = Pick<CommissionFieldsProps, 'value' | 'onChange' | 'price'>

export function CommissionSteps({ value, onChange, price }: CommissionStepsProps) {
  const { t } = useI18n()
  // A draft without a readable percentage steps from the default.
  const percent = parseAgentCommissionPercent(value.percent) ?? AGENT_COMMISSION_DEFAULT_PERCENT
  return (
    <StepButtons
      value={percent}
      steps={STEPS}
      onChange={next => onChange(adjustCommission(value, next - percent, price))}
      labelOf={step => t(step < 0 ? 'offer.money.commission.less' : 'offer.money.commission.more', { step: SIZE })}
    >
      <Text variant="caption">{t('addOffer.step4.commission.stepHint', { step: SIZE })}</Text>
    </StepButtons>
  )
}
