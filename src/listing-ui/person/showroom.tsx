import { readPublicProfile } from '@/domain/profiles'
import { Button, InfoGroup, InfoRow } from '@/ui'
import { UserRegionFlag } from '@/ui/flags'
import { samplePhoto } from '@/ui/showroom/samplePhoto'

import { PersonCard, personTexts, ProfilePublicHeader, ProfileReputationBlock, usePersonTrail } from '.'

const nothing = () => {}
const reviews = [5, 5, 4, 5, 2].map((rating, id) => ({ id, rating }))

const people = new Map(
  [
    {
      id: 1,
      name: 'Jan Kowalski',
      image: samplePhoto,
      role: 'AGENT',
      companyName: 'Dom i Ogród Nieruchomości',
      offers: [{ id: 8, title: 'Mieszkanie z ogrodem' }],
      reviews: [
        {
          id: 1,
          reviewerId: 2,
          reviewerName: 'Anna Maria Brzęczyszczykiewicz-Nowakowska',
          rating: 4,
          comment: 'Szybki kontakt i rzetelna prezentacja. Wszystko zgodnie z opisem, polecam każdemu kupującemu.',
          createdAt: '2025-03-05T10:00:00Z',
        },
        { id: 2, reviewerId: 3, rating: 5, createdAt: '2025-02-11T10:00:00Z' },
        { id: 3, rating: 3, comment: 'W porządku.' },
      ],
    },
    { id: 2, name: 'Anna Nowakowska', reviews: [{ id: 4, reviewerId: 1, rating: 5, comment: 'Polecam.' }] },
  ].map(person => [person.id, readPublicProfile(person)]),
)

function PersonCards() {
  const listing = usePersonTrail()
  const deals = usePersonTrail()
  const guest = usePersonTrail()
  const waiting = usePersonTrail()
  const profileOf = (id: number | null) => people.get(id ?? 0) ?? null
  const write = <Button title="Napisz wiadomość" onPress={nothing} />
  return (
    <>
      <Button size="small" kind="soft" title="Seller of a listing" onPress={() => listing.open(1)} />
      <Button size="small" kind="soft" title="Partner of a deal" onPress={() => deals.open(1)} />
      <Button size="small" kind="soft" title="Guest of an open house" onPress={() => guest.open(1)} />
      <Button size="small" kind="soft" title="Person that loads" onPress={() => waiting.open(1)} />
      <PersonCard trail={listing} profile={profileOf(listing.personId)} texts={personTexts.listing} button={write} />
      <PersonCard
        trail={deals}
        profile={profileOf(deals.personId)}
        texts={personTexts.deals}
        maxReviews={5}
        mark={<UserRegionFlag phone="+48601234567" size={28} />}
        button={write}
        followsTheme
      >
        <InfoGroup title="Portfolio ofert">
          <InfoRow title="Mieszkanie z ogrodem" onPress={nothing} />
        </InfoGroup>
      </PersonCard>
      <PersonCard trail={guest} profile={profileOf(guest.personId)} texts={personTexts.listing} maxReviews={0} />
      <PersonCard trail={waiting} profile={undefined} texts={personTexts.profile} />
    </>
  )
}

export const personSections = [
  { title: 'Person card', render: PersonCards },
  {
    title: 'Public profile',
    render: () => (
      <>
        <ProfilePublicHeader
          user={{ name: 'Jan Kowalski', role: 'AGENT', companyName: 'Dom i Ogród Nieruchomości' }}
          idLabel="ID: 42"
        />
        <ProfilePublicHeader user={{}} />
        <ProfileReputationBlock reviews={reviews} reviewsCountLabel={count => `Opinie: ${count}`} />
        <ProfileReputationBlock reviews={[]} reviewsCountLabel={count => `Opinie: ${count}`} />
      </>
    ),
  },
]
