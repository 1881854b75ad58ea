/*
 * Provides what lies on top of a photo tile: the handle with dots, the progress display, and the
 * dark colour that labels and button bars share with it. Both components only draw and keep no
 * state.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '../Text'

/** Dark enough for white icons on any photo. */
export const VEIL = 'rgba(0,0,0,0.55)'

/** Dots that mark a photo as draggable. */
export const Grip = () => (
  <View style={styles.grip}>
    {Array.from({ length: 9 }, (_, dot) => (
      <View key={dot} style={styles.dot} />
    ))}
  </View>
)

/** Progress of a photo that is being added. */
export const Arrival = ({ percent }: { percent: number }) => (
  <View style={styles.arrival}>
    <Text variant="label" color="onAccent">{`${Math.round(percent)}%`}</Text>
    <View style={styles.track}>
      <View style={[styles.done, { width: `${percent}%` }]} />
    </View>
  </View>
)

/**
 * The dots wrap into three rows of three because the grip is exactly wide enough: 34 minus twice 6
 * of padding leaves 22, which is three dots of 4 and two gaps of 5. The negative margin of half
 * the height centres it vertically.
 */
const styles = StyleSheet.create({
  grip: {
    position: 'absolute',
    alignSelf: 'center',
    top: '50%',
    width: 34,
    height: 34,
    marginTop: -17,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 5,
    padding: 6,
    borderRadius: 10,
    backgroundColor: 'rgba(0,0,0,0.25)',
  },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: '#ffffff' },
  arrival: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 10,
    backgroundColor: VEIL,
  },
  track: {
    alignSelf: 'stretch',
    height: 4,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.3)',
  },
  done: { height: '100%', backgroundColor: '#ffffff' },
})
