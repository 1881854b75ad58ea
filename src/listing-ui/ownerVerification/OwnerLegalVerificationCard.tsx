import { useEffect, useEffectEvent, useState } from 'react'

import { haptic } from '@/platform/haptics'

import { fetchOwnerLegalVerification } from '@/data/verification'
import { type LegalVerificationView, parseOfferLegalVerificationView } from '@/domain/verification'
import { VerificationRequestSheet } from './VerificationRequestSheet'
import { VerificationStatusCard } from './VerificationStatusCard'

type OwnerLegalVerificationCardProps = {
  offerId: number
  token: string
  /** The numbers stored on the listing, for when the service has no request. */
  initialLandRegistryNumber?: string | null
  initialApartmentNumber?: string | null
  /** Called with every state that the service tells. */
  onStatusChanged?: (view: LegalVerificationView) => void
}

/** Shows the owner how far the land-register check of the listing is, and takes a request for one. */
export const OwnerLegalVerificationCard = (props: OwnerLegalVerificationCardProps) => (
  // A half-filled request must not go out for another listing.
  <ListingCard key={props.offerId} {...props} />
)

function ListingCard({
  offerId,
  token,
  initialLandRegistryNumber,
  initialApartmentNumber,
  onStatusChanged,
}: OwnerLegalVerificationCardProps) {
  const { view, isLoading, receive } = useOwnerVerification(offerId, token, onStatusChanged)
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  return (
    <>
      <VerificationStatusCard
        view={view}
        isLoading={isLoading}
        onRequest={() => {
          haptic('selection')
          setIsSheetOpen(true)
        }}
      />
      {isSheetOpen && (
        <VerificationRequestSheet
          offerId={offerId}
          token={token}
          landRegistryNumber={view.landRegistryNumber ?? initialLandRegistryNumber ?? ''}
          apartmentNumber={view.apartmentNumber ?? initialApartmentNumber ?? ''}
          onSent={receive}
          onClose={() => setIsSheetOpen(false)}
        />
      )}
    </>
  )
}

function useOwnerVerification(
  offerId: number,
  token: string,
  onStatusChanged: OwnerLegalVerificationCardProps['onStatusChanged'],
) {
  const [view, setView] = useState<LegalVerificationView | null>(null)
  const [isLoading, setIsLoading] = useState(true)
  const receive = (next: LegalVerificationView) => {
    setView(next)
    onStatusChanged?.(next)
  }

  const onLoaded = useEffectEvent((loaded: LegalVerificationView | null) => {
    if (loaded) receive(loaded)
    // Without an answer the owner can still send a request.
    else setView(null)
    setIsLoading(false)
  })
  useEffect(() => {
    let isCurrent = true
    setIsLoading(true)
    void fetchOwnerLegalVerification(offerId, token)
      .catch(() => null)
      .then(loaded => isCurrent && onLoaded(loaded))
    return () => {
      isCurrent = false
    }
  }, [offerId, token])

  return { view: view ?? parseOfferLegalVerificationView({}, offerId), isLoading, receive }
}
