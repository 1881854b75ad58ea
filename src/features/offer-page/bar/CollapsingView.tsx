import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { type SharedValue, useAnimatedReaction } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { inertIf, transition } from '@/ui'

/** Whether the sheet has been scrolled up. */
export function useIsRead(scrollY: SharedValue<number>): boolean {
  const [isRead, setIsRead] = useState(false)
  useAnimatedReaction(
    // Two thresholds, because collapsing the bar shortens the page, which could expand the bar again at once.
    () => (scrollY.get() > 80 ? true : scrollY.get() < 40 ? false : null),
    (now, before) => {
      if (now !== null && now !== before) scheduleOnRN(setIsRead, now)
    },
  )
  return isRead
}

type CollapsingViewProps = {
  isFolded: boolean
  /** Gap of the surrounding column. A collapsed view must not leave it behind. */
  gap: number
  children: ReactNode
}

/** Collapses while the user reads the page, which then has more room. */
export function CollapsingView({ isFolded, gap, children }: CollapsingViewProps) {
  const [height, setHeight] = useState<number>()
  return (
    <Animated.View
      {...inertIf(isFolded)}
      style={[styles.frame, fold, isFolded ? { height: 0, marginTop: -gap, opacity: 0 } : { height, marginTop: 0 }]}
    >
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={{ gap }}>
        {children}
      </View>
    </Animated.View>
  )
}

const fold = transition(['height', 'marginTop', 'opacity'], 220)

const styles = StyleSheet.create({ frame: { overflow: 'hidden', opacity: 1 } })
