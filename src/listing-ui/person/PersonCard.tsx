import { type ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { plural, useI18n } from '@/core/i18n'
import { buildReviewsDistribution, type Person, type PublicProfile } from '@/domain/profiles'
import { Sheet, Spinner, Stars, Text, ThemeProvider, useTheme } from '@/ui'

import { type PersonTexts } from './personTexts'
import { ProfilePublicHeader } from './ProfilePublicHeader'
import { ProfileReputationBlock } from './ProfileReputationBlock'
import { ReviewCard } from './ReviewCard'
import { type PersonTrail } from './usePersonTrail'

export type PersonCardProps = {
  trail: PersonTrail
  /** Profile of `trail.personId`: undefined while it loads, null if it can't be loaded. */
  profile: PublicProfile | null | undefined
  /** Name, photo or agency of one person, as known to the caller, for profiles that lack them. */
  known?: Partial<Person> & { id: number }
  texts: PersonTexts
  /** Replaces `texts.title`. */
  title?: string
  /** How many reviews are listed; the rating counts all. 0 shows the rating alone. */
  maxReviews?: number
  /** Names by user id, for reviews that lack the author's name. */
  reviewerNames?: ReadonlyMap<number, string>
  /** On the corner of the picture. */
  mark?: ReactNode
  /** Sticky footer, such as a button to write to the person. */
  button?: ReactNode
  /** Whether the card follows the theme. It is always dark otherwise. */
  followsTheme?: boolean
  /** After the reviews: the person's listings. */
  children?: ReactNode
}

/** A sheet with a person's public profile. */
export function PersonCard({ followsTheme = false, ...props }: PersonCardProps) {
  const { mode } = useTheme()
  const { trail, profile, texts, title, button } = props
  const { t } = useI18n()
  return (
    <ThemeProvider mode={followsTheme ? mode : 'dark'}>
      <Sheet
        isOpen={trail.personId !== null}
        onClose={trail.close}
        onBack={trail.goBack}
        title={title ?? t(texts.title)}
        isInset
        canScroll={false}
        footer={profile === undefined ? undefined : button}
      >
        {profile === undefined ? (
          <View style={styles.loading}>
            <Spinner size="large" label={t(texts.loading ?? 'common.loading')} />
            {texts.loading && <Text color="textMuted">{t(texts.loading)}</Text>}
          </View>
        ) : (
          // `key`: each person's card starts at the top.
          <ScrollView
            scrollsToTop={false}
            key={trail.personId}
            style={styles.scroll}
            contentContainerStyle={styles.content}
          >
            <Content {...props} profile={profile} />
          </ScrollView>
        )}
      </Sheet>
    </ThemeProvider>
  )
}

function Content(props: PersonCardProps & { profile: PublicProfile | null }) {
  const { trail, profile, known, texts, maxReviews = 12, reviewerNames, mark, children } = props
  const { t } = useI18n()
  const { nameless } = texts
  const id = trail.personId ?? '-'
  const reviews = profile?.reviews ?? []
  const user = withKnown(profile?.user, known?.id === id ? known : undefined)
  return (
    <>
      <ProfilePublicHeader
        user={{ ...user, name: user.name || (nameless && t(nameless, { id })) }}
        idLabel={t(texts.id, { id })}
        mark={mark}
      />
      {profile && (
        <>
          {texts.reviews ? (
            <RatingLine reviews={reviews} />
          ) : (
            <ProfileReputationBlock
              reviews={reviews}
              reviewsCountLabel={count => t(plural(count, countTexts), { count })}
            />
          )}
          {texts.reviews && maxReviews > 0 && <Text variant="overline">{t(texts.reviews)}</Text>}
          {maxReviews > 0 && reviews.length === 0 && <Text variant="caption">{t(texts.noReviews)}</Text>}
        </>
      )}
      {reviews.slice(0, maxReviews).map(review => (
        <ReviewCard
          key={review.id}
          review={review}
          texts={texts}
          reviewerName={review.reviewerId === null ? undefined : reviewerNames?.get(review.reviewerId)}
          onOpenReviewer={trail.openReviewer}
        />
      ))}
      {children}
    </>
  )
}

const countTexts = {
  one: 'profile.publicProfile.reviewsOne',
  few: 'profile.publicProfile.reviewsFew',
  many: 'profile.publicProfile.reviewsMany',
} as const

function RatingLine({ reviews }: Pick<PublicProfile, 'reviews'>) {
  const { averageRating, totalReviews } = buildReviewsDistribution(reviews)
  return (
    <View style={styles.rating}>
      <Stars rating={averageRating} size={18} />
      <Text variant="strong">{(Math.round(averageRating * 10) / 10).toFixed(1)}</Text>
      <Text color="textMuted" numberOfLines={1}>{`(${totalReviews})`}</Text>
    </View>
  )
}

const withKnown = (user: Person | undefined, known: Partial<Person> | undefined): Partial<Person> => ({
  ...known,
  ...user,
  name: user?.name || known?.name,
  image: user?.image ?? known?.image,
  companyName: user?.companyName || known?.companyName,
})

const styles = StyleSheet.create({
  loading: { alignItems: 'center', gap: 12, padding: 40 },
  scroll: { flexShrink: 1 },
  content: { gap: 12, paddingHorizontal: 20, paddingVertical: 12 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 8 },
})
