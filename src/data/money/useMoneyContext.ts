import { useCallback, useMemo } from 'react'

import { type DisplayCurrency } from '@/domain/money/currency'
import { useDisplayCurrencyStore } from './displayCurrencyStore'
import { useFxRateStore } from './fxRateStore'
import { resolveOfferListingPrice } from '@/domain/money/listingPrice'
import { formatOfferPriceDisplay, type OfferPriceDisplay } from '@/domain/money/priceTexts'

export type MoneyContext = {
  preference: DisplayCurrency
  rate: number
  rateDate: string
  /** In the currency that the user chose, unless another one is given. Made anew only when what it gives may change. */
  formatOffer: (offer: unknown, displayPreference?: DisplayCurrency) => OfferPriceDisplay
  hydrated: boolean
}

/** How a screen shows prices. */
export function useMoneyContext(): MoneyContext {
  const preference = useDisplayCurrencyStore(state => state.preference)
  const hydrated = useDisplayCurrencyStore(state => state.hydrated)
  const rate = useFxRateStore(state => state.rate)
  const rateDate = useFxRateStore(state => state.rateDate)

  const formatOffer = useCallback<MoneyContext['formatOffer']>(
    (offer, displayPreference = preference) => {
      const { amount, currency, plnAmount } = resolveOfferListingPrice(offer, rate)
      return formatOfferPriceDisplay({
        amount,
        listingCurrency: currency,
        pricePln: plnAmount,
        displayPreference,
        rate,
      })
    },
    [preference, rate],
  )
  return useMemo(
    () => ({ preference, rate, rateDate, formatOffer, hydrated }),
    [preference, rate, rateDate, formatOffer, hydrated],
  )
}
