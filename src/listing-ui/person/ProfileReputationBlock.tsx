import ChevronDown from 'lucide-react-native/icons/chevron-down'
import ChevronUp from 'lucide-react-native/icons/chevron-up'
import Star from 'lucide-react-native/icons/star'
import { useEffect, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { buildReviewsDistribution, STARS } from '@/domain/profiles'
import { Card, Icon, Stars, Text, type Theme, useStyles, withHaptic } from '@/ui'

const GOLD = '#f5a623'

type ProfileReputationBlockProps = {
  reviews: unknown
  /** Text for the number of reviews. */
  reviewsCountLabel: (count: number) => string
}

/** The average rating of a user, which expands to the star distribution. */
export function ProfileReputationBlock({ reviews, reviewsCountLabel }: ProfileReputationBlockProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { distribution, totalReviews, averageRating } = useMemo(() => buildReviewsDistribution(reviews), [reviews])
  const [isExpanded, setIsExpanded] = useState(false)
  return (
    <Card
      label={t('profile.publicProfile.showRatings')}
      onPress={withHaptic('selection', () => setIsExpanded(!isExpanded))}
      style={styles.card}
    >
      <View style={styles.summary}>
        <Text variant="display">{(Math.round(averageRating * 10) / 10).toFixed(1)}</Text>
        <View style={styles.column}>
          <Stars rating={averageRating} size={18} color={GOLD} />
          <Text variant="caption">{reviewsCountLabel(totalReviews)}</Text>
        </View>
        <Icon icon={isExpanded ? ChevronUp : ChevronDown} color="textMuted" />
      </View>
      {isExpanded &&
        STARS.map(star => (
          <View key={star} style={styles.row}>
            <Text variant="label" align="center" style={styles.star}>
              {star}
            </Text>
            <Icon icon={Star} size={12} color={GOLD} isFilled />
            <Bar share={totalReviews ? distribution[star] / totalReviews : 0} />
            <Text variant="caption" align="right" style={styles.count}>
              {distribution[star]}
            </Text>
          </View>
        ))}
    </Card>
  )
}

function Bar({ share }: { share: number }) {
  const styles = useStyles(createStyles)
  const shown = useSharedValue(0)
  useEffect(() => {
    shown.set(withTiming(share, { duration: 900, easing: Easing.out(Easing.cubic) }))
  }, [share, shown])
  const filled = useAnimatedStyle(() => ({ width: `${shown.get() * 100}%` }))
  return (
    <View style={styles.bar}>
      <Animated.View style={[styles.filled, filled]} />
    </View>
  )
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    card: { gap: 10 },
    summary: { flexDirection: 'row', alignItems: 'center', gap: 14 },
    column: { flex: 1, gap: 2 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    star: { minWidth: 10 },
    count: { minWidth: 14 },
    bar: { flex: 1, height: 6, borderRadius: radius.round, overflow: 'hidden', backgroundColor: colors.fill },
    filled: { height: '100%', borderRadius: radius.round, backgroundColor: GOLD },
  })
