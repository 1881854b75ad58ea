import { useMoneyContext } from '@/data/money'
import { type Listing, type ListingDetails } from '@/domain/listing'
import {
  formatAmountWithCurrency,
  formatCommissionAmountForDisplay,
  formatListedPriceLabel,
  formatOfferSecondaryAmount,
  pricePerSquareMetre,
  resolveOfferDisplayAmount,
} from '@/domain/money'

/** The price as texts, in the user's currency. Null for what the listing doesn't tell. */
export function usePriceTexts(listing: Listing) {
  const { preference, rate, formatOffer } = useMoneyContext()
  const { price, area } = listing
  const { displayAmount, displayCurrency } = resolveOfferDisplayAmount({
    amount: price.amount,
    listingCurrency: price.currency,
    pricePln: price.servicePln,
    displayPreference: preference,
    rate,
  })
  const perMetre = pricePerSquareMetre(displayAmount, area)
  const { primary, secondary } = formatOffer(listing)
  return {
    primary,
    secondary,
    perMetre: perMetre === null ? null : `${formatAmountWithCurrency(perMetre, displayCurrency)}/m²`,
    beforeDiscount: formatListedPriceLabel(listing, rate, preference),
  }
}

/** The monthly fee and the agent's commission. */
export function useExtraCosts({ price, adminFee, commission }: ListingDetails) {
  const { preference, rate } = useMoneyContext()
  return {
    // Monthly fees are paid in PLN, whatever the currency of the price.
    adminFee:
      adminFee > 0
        ? formatOfferSecondaryAmount({
            amount: adminFee,
            listingCurrency: 'PLN',
            pricePln: adminFee,
            displayPreference: preference,
            rate,
          })
        : null,
    commission: commission && formatCommissionAmountForDisplay(commission.percent, price, preference, rate),
  }
}
