import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

/** Red pin on the upper edge of pinned cards. */
export const Pin3DBadge = () => (
  <View pointerEvents="none" style={styles.pin}>
    <View style={styles.shadow} />
    <LinearGradient
      colors={['#FF7A6E', '#FF3B30', '#B81705']}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={styles.head}
    >
      <View style={styles.shine} />
      <View style={styles.core} />
    </LinearGradient>
  </View>
)

const styles = StyleSheet.create({
  pin: {
    position: 'absolute',
    top: -14,
    right: 16,
    width: 30,
    height: 30,
    alignItems: 'center',
    zIndex: 1,
    transform: [{ rotate: '-6deg' }],
  },
  shadow: {
    position: 'absolute',
    bottom: 0,
    width: 20,
    height: 8,
    borderRadius: 4,
    backgroundColor: 'rgba(0,0,0,0.18)',
  },
  head: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 26,
    height: 26,
    borderWidth: 1,
    borderRadius: 13,
    borderTopColor: 'rgba(255,255,255,0.55)',
    borderLeftColor: 'rgba(255,255,255,0.55)',
    borderRightColor: '#8E1204',
    borderBottomColor: '#8E1204',
  },
  shine: {
    position: 'absolute',
    top: 4,
    left: 5,
    width: 7,
    height: 5,
    borderRadius: 3,
    backgroundColor: 'rgba(255,255,255,0.75)',
  },
  core: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'rgba(90,8,0,0.6)' },
})
