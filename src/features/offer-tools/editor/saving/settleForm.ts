import { firstFilled, readText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { followListing, normalizeOfferPropertyType, type Offer, readTransactionType } from '@/domain/listing'
import {
  type AgentCommissionValidation,
  commitCommissionAmountDraft,
  commitCommissionPercentDraft,
  isAgentCommissionAccount,
  resolveAgentCommissionPercentForSave,
} from '@/domain/money'

import { isPlot, type OfferEditForm, settleArea } from '../form'

type Settling = {
  offer: Offer
  saved: OfferEditForm
  /** The form of which its description speaks. */
  described: OfferEditForm
  /** PLN for 1 EUR. */
  rate: number
}

/** What follows from other fields, for an owner who saves while one of them still has the focus. */
export function settleForm(typed: OfferEditForm, { offer, saved, described, rate }: Settling): OfferEditForm {
  const area = settleArea(typed.area, saved.area)
  const plotArea = isPlot(offer) ? area : settleArea(typed.plotArea, saved.plotArea)
  const form = { ...typed, area, plotArea }
  const { commission, price, description } = form
  const commit = commission.mode === 'amount' ? commitCommissionAmountDraft : commitCommissionPercentDraft
  return {
    ...form,
    commission: commit(commission, price),
    description: followListing(description, homeOf(offer, described), homeOf(offer, form), rate),
  }
}

/** What a description says of the listing. */
const homeOf = (offer: Offer, form: OfferEditForm) => ({
  ...form,
  transactionType: readTransactionType(offer.transactionType),
  propertyType: normalizeOfferPropertyType(offer.propertyType),
  city: readText(offer.city),
  street: readText(firstFilled(offer.street, offer.addressStreet)),
  localityCountryCode: readText(offer.localityCountryCode),
})

/** As it was typed. Null for accounts that take none; a percent of null declares none. */
export function readCommission({
  commission,
  price,
}: OfferEditForm): AgentCommissionValidation | { ok: true; percent: null } | null {
  if (!isAgentCommissionAccount(useAuthStore.getState().user)) return null
  const { mode = 'percent', percent, amount } = commission
  const isAmount = mode === 'amount' && amount.trim() !== ''
  if (!percent.trim() && !isAmount) return { ok: true, percent: null }
  // A rounded amount that still belongs to the percent doesn't change it.
  const isUnchanged = isAmount && commitCommissionAmountDraft(commission, price) === commission
  return resolveAgentCommissionPercentForSave({
    mode: isUnchanged ? 'percent' : mode,
    percentRaw: percent,
    amountRaw: amount,
    priceRaw: price,
  })
}
