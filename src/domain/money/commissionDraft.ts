import {
  AGENT_COMMISSION_DEFAULT_PERCENT,
  AGENT_COMMISSION_MIN_PERCENT,
  commissionAmountInputToPercent,
  computeAgentCommissionAmount,
  isZeroCommissionPercent,
  parseAgentCommissionPercent,
  parseOfferNumeric,
  percentFromCommissionAmount,
  previewAmountFromPercentDraft,
  roundToQuarter,
} from './commission'

/** An agent's commission while it is typed. The percent is what gets stored. */
export type CommissionDraft = {
  /** With a decimal comma; empty when no commission is declared, "0" for a listing without one. */
  percent: string
  /** Digits, in the currency of the price. */
  amount: string
  /** Which of the two is typed, where only one field shows at a time. */
  mode?: 'percent' | 'amount'
}

const percentText = (percent: number) => String(percent).replace('.', ',')

const isAmountOf = (percent: number | null, amount: string, price: unknown) =>
  percent !== null && computeAgentCommissionAmount(price, percent) === parseOfferNumeric(amount)

const withPercent = (draft: CommissionDraft, percent: number, price: unknown): CommissionDraft => ({
  ...draft,
  percent: percentText(percent),
  amount: String(computeAgentCommissionAmount(price, percent)),
})

/** When the percent has been typed: a commission that is too small becomes the smallest one. */
export function commitCommissionPercentDraft(draft: CommissionDraft, price: unknown): CommissionDraft {
  if (!draft.percent.trim()) return { ...draft, percent: '' }
  const percent = parseAgentCommissionPercent(draft.percent)
  if (percent === null) return draft
  return withPercent(
    draft,
    isZeroCommissionPercent(percent) ? percent : Math.max(AGENT_COMMISSION_MIN_PERCENT, percent),
    price,
  )
}

/** When the amount has been typed. */
export function commitCommissionAmountDraft(draft: CommissionDraft, price: unknown): CommissionDraft {
  if (!draft.amount.trim()) return { ...draft, percent: '', amount: '' }
  // The amount is rounded: worked out from it, 2,5% would become 2,4999%.
  if (isAmountOf(parseAgentCommissionPercent(draft.percent), draft.amount, price)) return draft
  const share = commissionAmountInputToPercent(price, draft.amount)
  return share ? { ...draft, percent: percentText(share.percent), amount: String(share.amount) } : draft
}

/** Nothing lies between no commission and the smallest one. */
export function adjustCommission(draft: CommissionDraft, step: number, price: unknown): CommissionDraft {
  const current = parseAgentCommissionPercent(draft.percent) ?? AGENT_COMMISSION_DEFAULT_PERCENT
  if (step < 0 && current <= AGENT_COMMISSION_MIN_PERCENT) return withPercent(draft, 0, price)
  const next = isZeroCommissionPercent(current) ? 0 : roundToQuarter(current + step)
  return withPercent(draft, Math.max(AGENT_COMMISSION_MIN_PERCENT, next), price)
}

/** The first commission of a listing that declares none. Where only the amount shows, it has to say the same. */
export const declareCommission = (draft: CommissionDraft, percent: number, price: unknown): CommissionDraft =>
  draft.mode === 'amount' ? withPercent(draft, percent, price) : { ...draft, percent: percentText(percent) }

export function switchCommissionMode(
  draft: CommissionDraft,
  mode: 'percent' | 'amount',
  price: unknown,
): CommissionDraft {
  // Without a price neither can be worked out from the other.
  if (!(parseOfferNumeric(price) > 0)) return { ...draft, mode }
  if (mode === 'percent') return commitCommissionAmountDraft({ ...draft, mode }, price)
  const isNumber = parseAgentCommissionPercent(draft.percent) !== null
  return { ...draft, mode, amount: isNumber ? String(previewAmountFromPercentDraft(price, draft.percent)) : '' }
}

/** The amount beside a percent that was changed after it, or after the price: worked out anew, else as it was typed. */
export function commissionAmountBesidePercent({ percent, amount }: CommissionDraft, price: unknown): string {
  const parsed = parseAgentCommissionPercent(percent)
  const share = percentFromCommissionAmount(price, amount)
  if (share === null || parsed === null || share === parsed) return amount
  return String(computeAgentCommissionAmount(price, parsed))
}
