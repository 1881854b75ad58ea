import { useEffect, useEffectEvent, useState } from 'react'

import { useLegalVerification } from '@/data/verification'
import { type LegalVerificationView, parseOfferLegalVerificationView } from '@/domain/verification'
import { withHaptic } from '@/ui'

import { VerificationRequestSheet } from './VerificationRequestSheet'
import { VerificationStatusCard } from './VerificationStatusCard'

type OwnerLegalVerificationCardProps = {
  offerId: number
  /** Numbers stored with the listing, used if the service has no request. */
  initialLandRegistryNumber?: string | null
  initialApartmentNumber?: string | null
  /** Called with every state that the service returns. */
  onStatusChanged?: (view: LegalVerificationView) => void
}

/** Shows owners the state of their listing's land register check, and lets them request one. */
export const OwnerLegalVerificationCard = (props: OwnerLegalVerificationCardProps) => (
  // `key`: a half-filled request must not be sent for another listing.
  <ListingCard key={props.offerId} {...props} />
)

function ListingCard({
  offerId,
  initialLandRegistryNumber,
  initialApartmentNumber,
  onStatusChanged,
}: OwnerLegalVerificationCardProps) {
  const { data, isPending } = useLegalVerification(offerId)
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  const report = useEffectEvent((view: LegalVerificationView) => onStatusChanged?.(view))
  useEffect(() => {
    if (data) report(data)
  }, [data])

  // If the state can't be loaded, the owner can still send a request.
  const view = data ?? parseOfferLegalVerificationView({}, offerId)
  return (
    <>
      <VerificationStatusCard
        view={view}
        isLoading={isPending}
        onRequest={withHaptic('selection', () => setIsSheetOpen(true))}
      />
      {isSheetOpen && (
        <VerificationRequestSheet
          offerId={offerId}
          landRegistryNumber={view.landRegistryNumber ?? initialLandRegistryNumber ?? ''}
          apartmentNumber={view.apartmentNumber ?? initialApartmentNumber ?? ''}
          ownerNote={view.ownerNote ?? ''}
          onClose={() => setIsSheetOpen(false)}
        />
      )}
    </>
  )
}
