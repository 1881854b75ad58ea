import Handshake from 'lucide-react-native/icons/handshake'
import { useEffect, useState } from 'react'

import { runAfterInteractions } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { missingVerifications } from '@/domain/profiles'
import { BidActionModal } from '@/features/deal-room'
import { haptic } from '@/platform/haptics'
import { Button, SideBySide } from '@/ui'

import { PhoneGate } from '../gates/PhoneGate'
import { useOfferPage } from '../load/offerPage'
import { TalkButton, useDealRoomWay } from './TalkButton'
import { useNegotiationState } from './useNegotiationState'

/** Starts or continues the negotiation. Once nothing is left to propose, opens its chat. */
export function BuyerButtons() {
  const { t } = useI18n()
  const state = useNegotiationState()
  const openDealroom = useDealRoomWay()
  const ownerName = useOwnerName()
  const [isGateOpen, setIsGateOpen] = useState(false)
  const guardPhoneVerification = () => {
    const { user } = useAuthStore.getState()
    if (!user || missingVerifications(user, ['phone']).length === 0) return false
    haptic('warning')
    setIsGateOpen(true)
    return true
  }
  useEffect(() => runAfterInteractions(() => void BidActionModal.preload()), [])
  const { transactionFinalized, shouldHideBuyerNegotiationButtons } = state?.presentation ?? {}
  return (
    <>
      {state && shouldHideBuyerNegotiationButtons ? (
        <Button
          title={t(transactionFinalized ? 'offer.detail.ctas.viewDealroom' : 'offer.detail.ctas.dealroomStatus')}
          icon={Handshake}
          onPress={() => {
            if (!guardPhoneVerification()) openDealroom(state.dealId)
          }}
        />
      ) : (
        <SideBySide>
          <TalkButton entity="APPOINTMENT" guard={guardPhoneVerification} ownerName={ownerName} />
          <TalkButton entity="BID" guard={guardPhoneVerification} ownerName={ownerName} />
        </SideBySide>
      )}
      <PhoneGate isOpen={isGateOpen} onClose={() => setIsGateOpen(false)} />
    </>
  )
}

function useOwnerName(): string {
  const { t } = useI18n()
  const { sellerId: userId, seller } = useOfferPage()
  if (seller?.user.name) return seller.user.name
  return userId === null ? t('offer.shared.ownerFallback') : t('offer.shared.ownerProfileHint', { userId })
}
