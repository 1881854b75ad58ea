import { type User } from '@/core/user'
import { usePublicProfile } from '@/data/people'
import { PersonCard, personTexts, type PersonTrail } from '@/listing-ui/person'

/** The user's public profile, which leads to those of the reviewers. */
export function OwnPublicProfile({ trail, user }: { trail: PersonTrail; user: User }) {
  const { data, error } = usePublicProfile(trail.personId)
  const isOwn = trail.personId === user.id
  const known = { id: user.id, name: `${user.firstName} ${user.lastName}`.trim(), image: user.avatar }
  return (
    <PersonCard
      trail={trail}
      // The user's own changes show before the profile has been refetched.
      profile={data ? { ...data, user: isOwn ? { ...data.user, ...known } : data.user } : error ? null : undefined}
      known={{ ...known, companyName: user.companyName ?? '', role: user.role ?? '' }}
      title={isOwn ? undefined : data?.user.name || undefined}
      texts={personTexts.profile}
    />
  )
}
