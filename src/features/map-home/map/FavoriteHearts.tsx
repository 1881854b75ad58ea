import Heart from 'lucide-react-native/icons/heart'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { useRadarStore } from '@/features/radar'
import { Icon, LoopingView } from '@/ui'

type MapHeart = { left: `${number}%`; top: `${number}%`; size: number; drift: number }

const heart = (left: number, top: number, size: number, drift: number): MapHeart => ({
  left: `${left}%`,
  top: `${top}%`,
  size,
  drift,
})

const FAVORITES_MAP_HEARTS: readonly MapHeart[] = [
  heart(8, 20, 12, -8),
  heart(16, 30, 10, 10),
  heart(25, 16, 9, -6),
  heart(34, 28, 11, 8),
  heart(44, 18, 12, -9),
  heart(56, 30, 10, 7),
  heart(66, 17, 9, -7),
  heart(76, 29, 11, 9),
  heart(86, 21, 10, -8),
  heart(11, 58, 10, 7),
  heart(23, 66, 12, -10),
  heart(36, 60, 10, 8),
  heart(49, 68, 11, -7),
  heart(62, 61, 9, 6),
  heart(74, 67, 12, -9),
  heart(87, 59, 10, 7),
]

const floats = FAVORITES_MAP_HEARTS.map(({ drift }): CSSAnimationProperties<ViewStyle> => ({
  animationName: {
    from: { opacity: 0.06, transform: [{ translateY: 0 }, { scale: 0.92 }] },
    to: { opacity: 0.16, transform: [{ translateY: drift }, { scale: 1.14 }] },
  },
  animationDuration: 1200,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
}))

/** Faint hearts over the map of favorites. They float while notifications about favorites are on. */
export function FavoriteHearts() {
  const isFloating = useRadarStore(state => state.areFavoritePushesOn)
  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      {FAVORITES_MAP_HEARTS.map(({ left, top, size }, index) => {
        const isFilled = index % 3 === 0
        const color = isFilled ? 'rgba(247,119,178,0.34)' : 'rgba(247,119,178,0.2)'
        return (
          <LoopingView
            key={index}
            motion={isFloating && floats[index]}
            style={[styles.heart, { left, top, marginLeft: -size / 2 }]}
          >
            <Icon icon={Heart} size={size} isFilled={isFilled} color={color} />
          </LoopingView>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({ heart: { position: 'absolute', opacity: 0.04, transform: [{ scale: 0.92 }] } })
