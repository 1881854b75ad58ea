import { useAuthStore } from '@/core/session'
import {
  type AgentCommissionValidation,
  commitCommissionAmountDraft,
  commitCommissionPercentDraft,
  isAgentCommissionAccount,
  resolveAgentCommissionPercentForSave,
} from '@/domain/money'

import { type EditorState } from '../editor'
import { isPlot, type OfferEditForm, settleArea } from '../form'

/** The form as if its fields had lost the focus, because the owner may save while typing in one. */
export function commitOpenFields({ form, offer, saved }: EditorState): OfferEditForm {
  const { commission, price } = form
  const area = settleArea(form.area, saved.area)
  const commit = commission.mode === 'amount' ? commitCommissionAmountDraft : commitCommissionPercentDraft
  return {
    ...form,
    area,
    plotArea: isPlot(offer) ? area : settleArea(form.plotArea, saved.plotArea),
    commission: commit(commission, price),
  }
}

/** The commission as typed. Null for accounts without one; `percent` is null if the owner declares none. */
export function readCommission({
  commission,
  price,
}: OfferEditForm): AgentCommissionValidation | { ok: true; percent: null } | null {
  if (!isAgentCommissionAccount(useAuthStore.getState().user)) return null
  const { mode = 'percent', percent, amount } = commission
  const isAmount = mode === 'amount' && amount.trim() !== ''
  if (!percent.trim() && !isAmount) return { ok: true, percent: null }
  // A rounded amount that still matches the percentage doesn't change it.
  const isUnchanged = isAmount && commitCommissionAmountDraft(commission, price) === commission
  return resolveAgentCommissionPercentForSave({
    mode: isUnchanged ? 'percent' : mode,
    percentRaw: percent,
    amountRaw: amount,
    priceRaw: price,
  })
}
