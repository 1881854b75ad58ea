import { useEffect, useMemo } from 'react'

import { t } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { usePersonNames, usePublicProfile } from '@/data/people'
import { type PublicProfile } from '@/domain/profiles'
import { ProfileWriteMessageButton } from '@/features/messages'
import { PersonCard, personTexts, type PersonTrail } from '@/listing-ui/person'
import { showDialog } from '@/ui'

type SellerProfileProps = {
  trail: PersonTrail
  /** The seller as far as the listing tells. */
  seller: { id: number; name?: string }
}

/** The seller's profile, with a way to the authors of its reviews, and a button to write to each of them. */
export function SellerProfile({ trail, seller }: SellerProfileProps) {
  const { personId } = trail
  const viewerId = useAuthStore(state => state.user?.id)
  const { data, error } = usePublicProfile(personId)
  const reviewerNames = usePersonNames(useMemo(() => findNamelessReviewers(data), [data]))
  // Shows no error for the seller, because the listing has told enough.
  const isLost = error !== null && data === undefined && personId !== null && personId !== seller.id
  useEffect(() => {
    if (isLost) void showDialog({ title: t('common.appName'), text: t('offer.detail.alerts.profileLoadFailed') })
  }, [isLost])
  return (
    <PersonCard
      trail={trail}
      profile={data ?? (error ? null : undefined)}
      known={seller}
      texts={personTexts.listing}
      reviewerNames={reviewerNames}
      button={
        // The viewer may be the author of a review.
        personId !== viewerId && (
          <ProfileWriteMessageButton peerUserId={personId} peerName={data?.user.name} onDone={trail.close} />
        )
      }
    />
  )
}

const findNamelessReviewers = (profile: PublicProfile | undefined): number[] =>
  (profile?.reviews ?? []).flatMap(({ reviewerId, reviewerName }) => (reviewerId && !reviewerName ? [reviewerId] : []))
