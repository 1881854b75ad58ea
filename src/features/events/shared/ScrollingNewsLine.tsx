import { useEffect, useEffectEvent, useMemo, useState } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'

import { prefersReducedMotion, Text } from '@/ui'

type ScrollingNewsLineProps = {
  text: string
  textStyle?: StyleProp<TextStyle>
  pxPerSec?: number
  /** Height of the lane that the text moves through. */
  height?: number
  /** "once" makes a single pass; give a new `key` for another one. */
  repeat?: 'restart' | 'once'
  /** Called at the end of a single pass. */
  onPassComplete?: () => void
}

const SHORTEST_PASS_MS = { restart: 3500, once: 5500 }
/** Between two passes. */
const PAUSE_MS = 1200

/** A text that scrolls through its lane from right to left. With reduced motion it stands still for the same time. */
export function ScrollingNewsLine({
  text,
  textStyle,
  pxPerSec = 48,
  height = 32,
  repeat = 'restart',
  onPassComplete,
}: ScrollingNewsLineProps) {
  const [laneWidth, setLaneWidth] = useState(0)
  // Stored with its text: the width of the previous text would start a pass that is interrupted at once.
  const [measured, setMeasured] = useState({ text: '', width: 0 })
  const textWidth = measured.text === text ? measured.width : 0
  const isMeasured = laneWidth > 0 && textWidth > 0
  const passMs = Math.max(SHORTEST_PASS_MS[repeat], Math.round(((laneWidth + textWidth) / pxPerSec) * 1000))

  const endPass = useEffectEvent(() => onPassComplete?.())
  useEffect(() => {
    if (repeat !== 'once' || !isMeasured) return
    const timer = setTimeout(endPass, passMs)
    return () => clearTimeout(timer)
  }, [repeat, isMeasured, passMs, text])

  const move = useMemo(
    () => isMeasured && !prefersReducedMotion() && moveOf(laneWidth, textWidth, passMs, repeat === 'once'),
    [isMeasured, laneWidth, textWidth, passMs, repeat],
  )
  return (
    <View
      pointerEvents="none"
      onLayout={({ nativeEvent }) => setLaneWidth(Math.round(nativeEvent.layout.width))}
      style={[styles.lane, { height }]}
    >
      {/* Wide enough for any text. Otherwise the text would be cut at the width of the lane. */}
      <Animated.View key={text} style={[styles.track, move]}>
        <Text
          variant="caption"
          numberOfLines={1}
          onLayout={({ nativeEvent }) => setMeasured({ text, width: Math.ceil(nativeEvent.layout.width) })}
          style={[styles.text, textStyle]}
        >
          {text.replace(/\s+/g, ' ')}
        </Text>
      </Animated.View>
    </View>
  )
}

/** A CSS animation, which needs no JavaScript while it runs. */
function moveOf(
  laneWidth: number,
  textWidth: number,
  passMs: number,
  isSingle: boolean,
): CSSAnimationProperties<ViewStyle> {
  const at = (translateX: number) => ({ transform: [{ translateX }] })
  const wholeMs = isSingle ? passMs : passMs + PAUSE_MS
  const frames = { from: at(laneWidth), to: at(-textWidth) }
  return {
    animationName: isSingle ? frames : { ...frames, [`${(100 * passMs) / wholeMs}%`]: at(-textWidth) },
    animationDuration: wholeMs,
    animationIterationCount: isSingle ? 1 : 'infinite',
    animationTimingFunction: 'linear',
    animationFillMode: 'both',
  }
}

const styles = StyleSheet.create({
  lane: { width: '100%', overflow: 'hidden', justifyContent: 'center' },
  track: { flexDirection: 'row', width: 40_000 },
  text: { flexShrink: 0, includeFontPadding: false },
})
