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
  /** Of the person whom the trail has come to: undefined while it loads, null when it can't be had. */
  profile: PublicProfile | null | undefined
  /** What the app knows of one person anyway: the name, picture or agency that a profile may lack. */
  known?: Partial<Person> & { id: number }
  texts: PersonTexts
  /** In place of the title of the texts. */
  title?: string
  /** How many reviews are listed; the rating counts all. 0 shows the rating alone. */
  maxReviews?: number
  /** By the id of the author, for reviews that don't name theirs. */
  reviewerNames?: ReadonlyMap<number, string>
  /** On the corner of the picture. */
  mark?: ReactNode
  /** Stays in view below: the button to write to the person. */
  button?: ReactNode
  /** Dark on every page, unless it is to follow the theme. */
  followsTheme?: boolean
  /** After the reviews: the person's listings. */
  children?: ReactNode
}

/** Somebody's public profile, over the page. */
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
          // Each person begins at the top.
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
