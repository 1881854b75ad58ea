import { useCallback, useMemo } from 'react'

import { type Listing } from '@/domain/listing'
import { type DisplayCurrency, formatOfferPriceDisplay, type OfferPriceDisplay } from '@/domain/money'

import { useDisplayCurrencyStore } from './displayCurrencyStore'
import { useFxRateStore } from './fxRateStore'

export type MoneyContext = {
  preference: DisplayCurrency
  rate: number
  rateDate: string
  /** In the currency that the user chose. Memoized until its results may change. */
  formatOffer: (listing: Pick<Listing, 'price'>) => OfferPriceDisplay
  hydrated: boolean
}

/** The user's currency and the exchange rate, for showing prices. */
export function useMoneyContext(): MoneyContext {
  const preference = useDisplayCurrencyStore(state => state.preference)
  const hydrated = useDisplayCurrencyStore(state => state.hydrated)
  const rate = useFxRateStore(state => state.rate)
  const rateDate = useFxRateStore(state => state.rateDate)

  const formatOffer = useCallback<MoneyContext['formatOffer']>(
    ({ price }) =>
      formatOfferPriceDisplay({
        amount: price.amount,
        listingCurrency: price.currency,
        pricePln: price.servicePln,
        displayPreference: preference,
        rate,
      }),
    [preference, rate],
  )
  return useMemo(
    () => ({ preference, rate, rateDate, formatOffer, hydrated }),
    [preference, rate, rateDate, formatOffer, hydrated],
  )
}
