import { type PropsWithChildren, useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'

type PageEntranceProps = PropsWithChildren<{ isFromRight: boolean; durationMs: number }>

/** Browsers have no native transitions between pages, so the web build brings its own. */
export function PageEntrance({ isFromRight, durationMs, children }: PageEntranceProps) {
  const [isEntering, setIsEntering] = useState(true)
  // A page that keeps its animation would play it again each time the page above it closes.
  useEffect(() => {
    const timer = setTimeout(() => setIsEntering(false), durationMs)
    return () => clearTimeout(timer)
  }, [durationMs])
  const entrance = { ...(isFromRight ? fromRight : fromBottom), animationDuration: durationMs }
  return <Animated.View style={[styles.page, isEntering && entrance]}>{children}</Animated.View>
}

const fromRight = {
  animationName: { from: { transform: [{ translateX: '100%' }] }, to: { transform: [{ translateX: '0%' }] } },
  animationTimingFunction: 'ease-out',
} as const

const fromBottom = {
  animationName: {
    from: { opacity: 0, transform: [{ translateY: '8%' }] },
    to: { opacity: 1, transform: [{ translateY: '0%' }] },
  },
  animationTimingFunction: 'ease-out',
} as const

const styles = StyleSheet.create({ page: { flex: 1 } })
