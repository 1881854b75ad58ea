import Hand from 'lucide-react-native/icons/hand'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { Icon } from '../Icon'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'

/** A hand that shows how a wheel is turned, over its middle. */
export function WheelHint({ text }: { text: string }) {
  const { colors } = useTheme()
  return (
    <View style={styles.cover} pointerEvents="none">
      <View style={[styles.band, { backgroundColor: colors.surface }]}>
        <Animated.View style={swing}>
          <Icon icon={Hand} size={30} color="accent" />
        </Animated.View>
        <Text variant="badge" color="accent" numberOfLines={1} style={styles.text}>
          {text}
        </Text>
      </View>
    </View>
  )
}

const swing = {
  animationName: {
    from: { transform: [{ translateY: -14 }, { scale: 0.85 }] },
    to: { transform: [{ translateY: 0 }, { scale: 1 }] },
  },
  animationDuration: 650,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
  band: { height: 76, alignItems: 'center', justifyContent: 'center', gap: 2 },
  text: { textTransform: 'uppercase' },
})
