import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { type ProfileReview, resolveReviewerLabel } from '@/domain/profiles'
import { Icon, Stars, Text, type Theme, Touchable, useStyles } from '@/ui'

import { type PersonTexts } from './personTexts'

type ReviewCardProps = {
  review: ProfileReview
  texts: PersonTexts
  /** For reviews that don't contain their author's name. */
  reviewerName?: string
  onOpenReviewer?: (id: number) => void
}

/** A review of a person. A press on the author's name opens the author's card. */
export function ReviewCard({ review, texts, reviewerName, onOpenReviewer }: ReviewCardProps) {
  const { t, locale } = useI18n()
  const styles = useStyles(createStyles)
  const { reviewerId, rating, comment, createdAt } = review
  const author = reviewerName || resolveReviewerLabel(review, id => t(texts.reviewer, { id }))
  const name = (
    <Text variant="strong" numberOfLines={1} style={styles.name}>
      {author}
    </Text>
  )
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        {reviewerId !== null && onOpenReviewer ? (
          <Touchable label={author} onPress={() => onOpenReviewer(reviewerId)} hitSlop={10} style={styles.author}>
            {name}
            <View>
              <Icon icon={ChevronRight} size={15} color="textFaint" />
            </View>
          </Touchable>
        ) : (
          <View style={styles.author}>{name}</View>
        )}
        <Text variant="caption" numberOfLines={1}>
          {formatDate(createdAt, 'day', locale)}
        </Text>
      </View>
      <Stars rating={rating} />
      <Text variant="caption" color={comment ? 'text' : undefined}>
        {comment || t(texts.noComment)}
      </Text>
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    card: { gap: 6, padding: space.medium, borderRadius: radius.large, backgroundColor: colors.fill },
    row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: space.medium },
    author: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 2 },
    name: { flexShrink: 1 },
  })
