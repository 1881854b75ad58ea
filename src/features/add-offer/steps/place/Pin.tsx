import { StyleSheet, View } from 'react-native'

import { backAndForth, LoopingView } from '@/ui'

const RED = '#ff3b30'

/** In the middle of the map: a pin, or a disc that stands for the surroundings. */
export function Pin({ isExact }: { isExact: boolean }) {
  return (
    <View pointerEvents="none" style={styles.middle}>
      {isExact ? (
        <>
          <LoopingView motion={spread} style={styles.ring} />
          <View style={styles.contact} />
          <LoopingView motion={bob} style={styles.pin}>
            <View style={styles.head} />
            <View style={styles.needle} />
          </LoopingView>
        </>
      ) : (
        <LoopingView motion={breathe} style={styles.disc} />
      )}
    </View>
  )
}

const bob = backAndForth(1800, { from: { transform: [{ translateY: 0 }] }, to: { transform: [{ translateY: -12 }] } })

const spread = {
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
  animationName: {
    '0%': { opacity: 0.8, transform: [{ scale: 0.5 }] },
    '50%': { opacity: 0.4, transform: [{ scale: 2 }] },
    '100%': { opacity: 0, transform: [{ scale: 3.5 }] },
  },
  animationDuration: 2500,
} as const

const breathe = backAndForth(2500, {
  from: { opacity: 0.9, transform: [{ scale: 1 }] },
  to: { opacity: 0.5, transform: [{ scale: 1.12 }] },
})

const HEAD = 24
const NEEDLE = 26

const styles = StyleSheet.create({
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', width: 18, height: 18, borderRadius: 9, borderWidth: 2, borderColor: RED },
  contact: { position: 'absolute', width: 6, height: 6, borderRadius: 3, backgroundColor: '#3a3a3c' },
  // Twice as high as the pin, so that its tip is in the middle of the map.
  pin: { position: 'absolute', alignItems: 'center', height: 2 * (HEAD + NEEDLE) },
  head: {
    width: HEAD,
    height: HEAD,
    borderRadius: HEAD / 2,
    borderWidth: 3,
    borderColor: '#ffffff',
    backgroundColor: RED,
    boxShadow: '0px 4px 10px rgba(0,0,0,0.35)',
  },
  needle: { width: 3, height: NEEDLE, backgroundColor: '#8e8e93' },
  disc: {
    width: 100,
    height: 100,
    borderRadius: 50,
    borderWidth: 2,
    borderColor: RED,
    backgroundColor: 'rgba(255,59,48,0.25)',
    boxShadow: '0px 0px 24px rgba(255,59,48,0.45)',
  },
})
