import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import {
  computeAgentCommissionAmount,
  formatPercentLabel,
  isAgentCommissionAccount,
  isZeroCommissionPercent,
  parseAgentCommissionPercent,
} from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { formatPolishNumber } from '@/domain/polishNumber'

import { useOfferStore } from '../../draft/store'

/** The agent's commission as text; null if there is none. */
export function useDraftCommission() {
  const { t } = useI18n()
  const isAgent = useAuthStore(({ user }) => isAgentCommissionAccount(user))
  const percent = useOfferStore(({ draft }) => parseAgentCommissionPercent(draft.agentCommissionPercent))
  const price = useOfferStore(({ draft }) => readLooseNumber(draft.price))
  const currency = useOfferStore(({ draft }) => draft.priceCurrency)
  const isZero = isZeroCommissionPercent(percent)
  if (!isAgent || percent === null || (!isZero && price <= 0)) return null
  const amount = computeAgentCommissionAmount(price, percent)
  return {
    isZero,
    percent: formatPercentLabel(percent),
    amount: isZero
      ? t('addOffer.step4.commission.amountZero')
      : amount < 1
        ? t('addOffer.step6.commissionSummary.amountUnderOne')
        : `${formatPolishNumber(amount)} ${currency}`,
  }
}
