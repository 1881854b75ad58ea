import { useFxRateStore } from '@/data/money'
import { isMarketKnown, plnFromListingAmount, type SalePrice, yearlyYield } from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'

import { useOfferStore } from '../../draft/store'

/** The data for judging the price; null without market data. */
export function useSalePrice(): SalePrice | null {
  const pricePln = useOfferStore(({ draft }) => readLooseNumber(draft.price))
  const currency = useOfferStore(({ draft }) => draft.priceCurrency)
  const area = useOfferStore(({ draft }) => readLooseNumber(draft.area))
  const city = useOfferStore(({ draft }) => draft.city)
  const isKnown = useOfferStore(({ draft }) => isMarketKnown(draft))
  const rate = useFxRateStore(state => state.rate)
  return isKnown ? { pricePln: plnFromListingAmount(pricePln, currency, rate), area, city } : null
}

/** Percent of the price; 0 where it isn't known. */
export function useYield(): number {
  const price = useSalePrice()
  const fee = useOfferStore(({ draft }) => readLooseNumber(draft.adminFee))
  return (price && yearlyYield(price, fee)) || 0
}
