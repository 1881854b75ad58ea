import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { type SharedValue, useAnimatedReaction } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { inertIf, transition } from '@/ui'

/** Whether the sheet has been moved up to be read. */
export function useIsRead(scrollY: SharedValue<number>): boolean {
  const [isRead, setIsRead] = useState(false)
  useAnimatedReaction(
    // Folding the bar shortens the page: between the two bounds everything stays as it is.
    () => (scrollY.get() > 80 ? true : scrollY.get() < 40 ? false : null),
    (now, before) => {
      if (now !== null && now !== before) scheduleOnRN(setIsRead, now)
    },
  )
  return isRead
}

type FoldAwayProps = {
  isFolded: boolean
  /** Of the column around it: what folds away leaves no gap behind. */
  gap: number
  children: ReactNode
}

/** Gives its room to the page while that is read. */
export function CollapsingView({ isFolded, gap, children }: FoldAwayProps) {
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
