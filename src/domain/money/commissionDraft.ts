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

/** An agent's commission while it is typed. Only the percentage is stored. */
export type CommissionDraft = {
  /** With a decimal comma. Empty if no commission is declared, "0" if it is declared as none. */
  percent: string
  /** Digits, in the currency of the price. */
  amount: string
  /** The field that is typed, if only one of them shows at a time. */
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

/** Call when the percentage has been typed. Raises a commission that is too small to the minimum. */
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

/** Call when the amount has been typed. */
export function commitCommissionAmountDraft(draft: CommissionDraft, price: unknown): CommissionDraft {
  if (!draft.amount.trim()) return { ...draft, percent: '', amount: '' }
  // The amount is rounded: computed from it, 2,5% would become 2,4999%.
  if (isAmountOf(parseAgentCommissionPercent(draft.percent), draft.amount, price)) return draft
  const share = commissionAmountInputToPercent(price, draft.amount)
  return share ? { ...draft, percent: percentText(share.percent), amount: String(share.amount) } : draft
}

/** Steps from the minimum straight to 0, because nothing between them is allowed. */
export function adjustCommission(draft: CommissionDraft, step: number, price: unknown): CommissionDraft {
  const current = parseAgentCommissionPercent(draft.percent) ?? AGENT_COMMISSION_DEFAULT_PERCENT
  if (step < 0 && current <= AGENT_COMMISSION_MIN_PERCENT) return withPercent(draft, 0, price)
  const next = isZeroCommissionPercent(current) ? 0 : roundToQuarter(current + step)
  return withPercent(draft, Math.max(AGENT_COMMISSION_MIN_PERCENT, next), price)
}

/** Sets the first commission of a listing without one. If only the amount shows, it has to match. */
export const declareCommission = (draft: CommissionDraft, percent: number, price: unknown): CommissionDraft =>
  draft.mode === 'amount' ? withPercent(draft, percent, price) : { ...draft, percent: percentText(percent) }

export function switchCommissionMode(
  draft: CommissionDraft,
  mode: 'percent' | 'amount',
  price: unknown,
): CommissionDraft {
  // Without a price neither can be computed from the other.
  if (!(parseOfferNumeric(price) > 0)) return { ...draft, mode }
  if (mode === 'percent') return commitCommissionAmountDraft({ ...draft, mode }, price)
  const isNumber = parseAgentCommissionPercent(draft.percent) !== null
  return { ...draft, mode, amount: isNumber ? String(previewAmountFromPercentDraft(price, draft.percent)) : '' }
}

/** The typed amount. If the percentage or the price has changed since, it is computed again. */
export function commissionAmountBesidePercent({ percent, amount }: CommissionDraft, price: unknown): string {
  const parsed = parseAgentCommissionPercent(percent)
  const share = percentFromCommissionAmount(price, amount)
  if (share === null || parsed === null || share === parsed) return amount
  return String(computeAgentCommissionAmount(price, parsed))
}
