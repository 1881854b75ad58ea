import ChevronUp from 'lucide-react-native/icons/chevron-up'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, {
  type CSSAnimationProperties,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { Icon, Text, type Theme, Touchable, useStyles } from '@/ui'

type SwipeHintProps = { scrollY: SharedValue<number>; onNudge: () => void }

/** Shows that the page continues below. A short tap scrolls the sheet up a little. */
export function SwipeHint({ scrollY, onNudge }: SwipeHintProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const fade = useAnimatedStyle(() => {
    const y = scrollY.get()
    return {
      opacity: interpolate(y, [0, 28, 56], [1, 0.35, 0], Extrapolation.CLAMP),
      transform: [{ translateY: interpolate(y, [0, 56], [0, -10], Extrapolation.CLAMP) }],
    }
  })
  return (
    <Animated.View style={nudge}>
      {/* The empty `onLongPress` keeps a resting finger from counting as a tap. */}
      <Touchable
        label={t('offer.detail.sheetSwipeHint')}
        onPress={onNudge}
        onLongPress={nothing}
        delayLongPress={280}
        pressedScale={1}
        style={styles.zone}
      >
        <View style={styles.grabber} />
        <Animated.View style={[styles.hint, fade]}>
          <Icon icon={ChevronUp} size={14} color="textMuted" />
          <Text variant="caption">{t('offer.detail.sheetSwipeHint')}</Text>
          <Icon icon={ChevronUp} size={14} color="textMuted" />
        </Animated.View>
      </Touchable>
    </Animated.View>
  )
}

const nothing = () => {}

/** Up and back, three times. */
const nudge: CSSAnimationProperties<ViewStyle> = {
  animationName: { from: { transform: [{ translateY: 0 }] }, to: { transform: [{ translateY: -5 }] } },
  animationDuration: 420,
  animationDirection: 'alternate',
  animationIterationCount: 6,
  animationTimingFunction: 'ease-in-out',
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    zone: { alignItems: 'center', gap: 8, minHeight: 52, paddingTop: 10 },
    grabber: { width: 36, height: 5, borderRadius: 3, backgroundColor: colors.textFaint },
    hint: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  })
