import Heart from 'lucide-react-native/icons/heart'
import { StyleSheet } from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { toggleFavorite, useIsFavorite } from '@/data/favorites'
import { haptic } from '@/platform/haptics'
import { GlassSurface, Icon, type Theme, Touchable, useStyles } from '@/ui'

import { useOfferPage } from '../load/offerPage'

export function HeartButton() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { id } = useOfferPage().listing
  const isFavorite = useIsFavorite(id)
  const scale = useSharedValue(1)
  const bump = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
  const handleFavorite = () => {
    scale.set(withSequence(withTiming(1.5, { duration: 140 }), withSpring(1, { damping: 7, stiffness: 180 })))
    haptic(toggleFavorite(id) ? 'success' : 'light')
  }
  return (
    <Touchable
      role="switch"
      label={t('radar.home.favoritesTab')}
      aria-checked={isFavorite}
      onPress={handleFavorite}
      pressedScale={0.9}
      style={styles.disc}
    >
      <GlassSurface style={[StyleSheet.absoluteFill, styles.glass]} />
      <Animated.View style={bump}>
        <Icon icon={Heart} size={23} color={isFavorite ? '#ff3b30' : '#ffffff'} isFilled={isFavorite} />
      </Animated.View>
    </Touchable>
  )
}

const DISC = 46

const createStyles = ({ shadow }: Theme) =>
  StyleSheet.create({
    disc: {
      width: DISC,
      height: DISC,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: DISC / 2,
      boxShadow: shadow.raised,
    },
    glass: { borderRadius: DISC / 2 },
  })
