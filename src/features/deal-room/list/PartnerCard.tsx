import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { usePublicProfile } from '@/data/people'
import { type DealCounterparty } from '@/domain/deals'
import { ProfileWriteMessageButton } from '@/features/messages'
import { PersonCard, personTexts, type PersonTrail } from '@/listing-ui/person'
import { haptic } from '@/platform/haptics'
import { InfoGroup, InfoRow, Text, useTheme } from '@/ui'
import { UserRegionFlag } from '@/ui/flags'

const MAX_REVIEWS = 5
const MAX_LISTINGS = 6

/** Public profile of a deal's other side, or of one of their reviewers, with listings. */
export function PartnerCard({ trail, partner }: { trail: PersonTrail; partner: DealCounterparty | undefined }) {
  const { t } = useI18n()
  const { mode } = useTheme()
  const { personId } = trail
  const { data, error } = usePublicProfile(personId)
  const known = partner?.id === personId ? partner : undefined
  const listings = data?.listings.slice(0, MAX_LISTINGS) ?? []
  const openListing = (id: number) => {
    haptic('selection')
    trail.close()
    navigate('OfferDetail', { id })
  }
  return (
    <PersonCard
      trail={trail}
      profile={data ?? (error ? null : undefined)}
      known={personId === null ? undefined : { id: personId, name: known?.name, image: known?.avatar }}
      texts={personTexts.deals}
      maxReviews={MAX_REVIEWS}
      mark={<UserRegionFlag phone={data?.user.phone} fallbackIso={data?.user.phoneCountry || undefined} size={28} />}
      button={
        <ProfileWriteMessageButton
          peerUserId={personId}
          peerName={data?.user.name || known?.name}
          onDone={trail.close}
          variant={mode}
        />
      }
      followsTheme
    >
      {data && (
        <>
          <Text variant="overline">{t('dealroom.list.partnerCard.portfolio')}</Text>
          {listings.length > 0 ? (
            <InfoGroup>
              {listings.map(({ id, title }) => (
                <InfoRow
                  key={id}
                  title={title || t('dealroom.activity.offerNumbered', { id })}
                  onPress={() => openListing(id)}
                />
              ))}
            </InfoGroup>
          ) : (
            <Text variant="caption">{t('dealroom.list.partnerCard.noOffers')}</Text>
          )}
        </>
      )}
    </PersonCard>
  )
}
