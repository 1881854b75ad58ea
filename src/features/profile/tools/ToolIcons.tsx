import DoorOpen from 'lucide-react-native/icons/door-open'
import Gavel from 'lucide-react-native/icons/gavel'
import Sparkle from 'lucide-react-native/icons/sparkle'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationKeyframes, type CSSAnimationProperties } from 'react-native-reanimated'

import { Icon, LoopingView, useTheme } from '@/ui'

const useStroke = () => (useTheme().isDark ? '#E6EBF2' : '#2B3440')

/** The keys of `frames` are times in the cycle, in ms. */
function cycle(ms: number, frames: Record<number, ViewStyle>) {
  const named = Object.entries(frames).map(([at, frame]) => [`${(Number(at) / ms) * 100}%`, frame])
  return {
    animationName: Object.fromEntries(named) as CSSAnimationKeyframes<ViewStyle>,
    animationDuration: ms,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  } as const satisfies CSSAnimationProperties<ViewStyle>
}

const turn = cycle(2600, { 0: { transform: [{ rotate: '0deg' }] }, 2600: { transform: [{ rotate: '360deg' }] } })

const drift = (side: 1 | -1) => {
  const away = (by: number) => ({ transform: [{ translateX: by * side }, { translateY: -by * side }] })
  return cycle(2200, {
    0: { ...away(-4), animationTimingFunction: 'ease-in-out' },
    1100: { ...away(4), animationTimingFunction: 'ease-in-out' },
    2200: away(-4),
  })
}
const driftUp = drift(1)
const driftDown = drift(-1)

/** A sparkle with a glow that turns, between two small ones that drift. */
export function ImportStarsIcon() {
  const color = useStroke()
  return (
    <View style={styles.frame}>
      <LoopingView motion={turn} style={styles.middle}>
        <View style={styles.glow}>
          <Icon icon={Sparkle} size={27} color={color} isFilled />
        </View>
        <Icon icon={Sparkle} size={18} color={color} />
      </LoopingView>
      <LoopingView motion={driftUp} style={styles.upperLeft}>
        <Icon icon={Sparkle} size={7} color={color} isFilled />
      </LoopingView>
      <LoopingView motion={driftDown} style={styles.lowerRight}>
        <Icon icon={Sparkle} size={7} color={color} isFilled />
      </LoopingView>
    </View>
  )
}

const gavelAt = (degrees: number, x = 0, y = 0) => ({
  transform: [{ translateX: x }, { translateY: y }, { rotate: `${degrees}deg` }],
})

const strike = cycle(1910, {
  0: gavelAt(-32),
  850: { ...gavelAt(-32), animationTimingFunction: 'ease-out' },
  945: gavelAt(34, 1, 3),
  1020: { ...gavelAt(6), animationTimingFunction: 'ease-out' },
  1260: gavelAt(-32),
  1910: gavelAt(-32),
})

export function AuctionGavelIcon() {
  const color = useStroke()
  return (
    <View style={styles.frame}>
      <LoopingView motion={strike}>
        <Icon icon={Gavel} size={22} color={color} />
      </LoopingView>
    </View>
  )
}

const closedDoor = { transform: [{ translateX: -7 }, { rotate: '-14deg' }, { scaleX: 0.52 }] }
const openDoor = { transform: [{ translateX: 0 }, { rotate: '0deg' }, { scaleX: 1 }] }

const swing = cycle(2960, {
  0: { ...closedDoor, animationTimingFunction: 'ease-out' },
  720: openDoor,
  1820: { ...openDoor, animationTimingFunction: 'ease-in-out' },
  2360: closedDoor,
  2960: closedDoor,
})

const shine = cycle(2960, {
  0: { opacity: 0.15 },
  200: { opacity: 0.45 },
  720: { opacity: 0.65 },
  1820: { opacity: 0.65 },
  2360: { opacity: 0.15 },
  2960: { opacity: 0.15 },
})

/** A door that opens, with light along its edge. */
export function OpenHouseDoorIcon() {
  const color = useStroke()
  return (
    <View style={styles.frame}>
      <LoopingView motion={swing}>
        <Icon icon={DoorOpen} size={23} color={color} />
        <LoopingView motion={shine} style={styles.light} />
      </LoopingView>
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', opacity: 0.18 },
  upperLeft: { position: 'absolute', left: -1, top: -1 },
  lowerRight: { position: 'absolute', right: -1, bottom: -1 },
  light: {
    position: 'absolute',
    left: 3,
    top: 3,
    bottom: 3,
    width: 2,
    borderRadius: 1,
    opacity: 0.65,
    backgroundColor: '#FFE9A8',
  },
})
