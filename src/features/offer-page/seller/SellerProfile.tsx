import { useEffect, useMemo } from 'react'

import { t } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { usePersonNames, usePublicProfile } from '@/data/people'
import { type PublicProfile } from '@/domain/profiles'
import { ProfileWriteMessageButton } from '@/features/messages'
import { PersonCard, type PersonTrail, personTexts } from '@/listing-ui/person'
import { showDialog } from '@/ui'

type SellerProfileProps = {
  trail: PersonTrail
  /** As the listing knows them. */
  seller: { id: number; name?: string }
}

/** The seller with all reviews, from there to those who wrote them, and the way to write to each. */
export function SellerProfile({ trail, seller }: SellerProfileProps) {
  const { personId } = trail
  const viewerId = useAuthStore(state => state.user?.id)
  const { data, error } = usePublicProfile(personId)
  const reviewerNames = usePersonNames(useMemo(() => findNamelessReviewers(data), [data]))
  // Of the seller the listing has told enough.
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
        // A review that the viewer wrote leads back to the viewer.
        personId !== viewerId && (
          <ProfileWriteMessageButton peerUserId={personId} peerName={data?.user.name} onDone={trail.close} />
        )
      }
    />
  )
}

const findNamelessReviewers = (profile: PublicProfile | undefined): number[] =>
  (profile?.reviews ?? []).flatMap(({ reviewerId, reviewerName }) => (reviewerId && !reviewerName ? [reviewerId] : []))
