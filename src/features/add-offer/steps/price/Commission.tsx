import { useState } from 'react'

import { CommissionFields } from '@/listing-ui/price'

import { useOfferStore } from '../../draft/store'

/** For agents. Only the percent is kept; the amount follows from it. */
export function Commission() {
  const percent = useOfferStore(({ draft }) => draft.agentCommissionPercent)
  const price = useOfferStore(({ draft }) => draft.price)
  const currency = useOfferStore(({ draft }) => draft.priceCurrency)
  const [amount, setAmount] = useState('')
  return (
    <CommissionFields
      page="wizard"
      value={{ percent, amount }}
      onChange={changed => {
        setAmount(changed.amount)
        useOfferStore.getState().updateDraft({ agentCommissionPercent: changed.percent })
      }}
      price={price}
      currency={currency}
    />
  )
}
