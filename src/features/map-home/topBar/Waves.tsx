import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { LoopingView, withAlpha } from '@/ui'

const WIDTH = 280
const HEIGHT = 86

/** Rings that spread from behind a pill. */
export const Waves = ({ waves, color }: { waves: readonly CSSAnimationProperties<ViewStyle>[]; color: string }) => (
  <View aria-hidden pointerEvents="none" style={styles.middle}>
    {waves.map((wave, index) => (
      <LoopingView key={index} motion={wave} style={[styles.ring, { borderColor: withAlpha(color, 0.55) }]} />
    ))}
  </View>
)

const styles = StyleSheet.create({
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', width: WIDTH, height: HEIGHT, borderRadius: HEIGHT / 2, borderWidth: 1.5, opacity: 0 },
})
