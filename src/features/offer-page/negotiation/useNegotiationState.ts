import { useMemo } from 'react'

import { useI18n } from '@/core/i18n'
import { useOfferDeal } from '@/data/deals'
import { deriveOfferDealPresentation, readUncheckedHistory } from '@/domain/deals'

import { useOfferPage } from '../load/offerPage'

/** The viewer's negotiation of this listing; null if there is none. */
export function useNegotiationState() {
  const { locale } = useI18n()
  const { listing, isOwner } = useOfferPage()
  const offerDeal = useOfferDeal(listing.id, { enabled: !isOwner })
  return useMemo(() => {
    if (!offerDeal) return null
    const { deal, chat } = offerDeal
    return {
      dealId: deal.id,
      presentation: deriveOfferDealPresentation(chat.messages, deal),
      latestAppointment: readUncheckedHistory(chat.messages, 'APPOINTMENT').at(-1),
    }
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the presentation speaks the language of the moment
  }, [offerDeal, locale])
}
