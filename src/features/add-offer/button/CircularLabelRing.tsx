import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, LinearGradient, Path, Stop, Text, TextPath, type TextProps } from 'react-native-svg'

type CircularLabelRingProps = {
  text: string
  /** Over the top of the button, or under its bottom. */
  arcPosition: 'top' | 'bottom'
  buttonDiameter: number
  gap: number
  fontSize: number
  letterSpacing: number
  strokeColor: string
  strokeWidth: number
  /** Share of the full circle. */
  arcFraction: number
  /** Moves the ring down. */
  verticalOffset: number
  /** Where the letters fade, as if they sank into the button. */
  submergeMidpoint: number
}

const SUNKEN_COLOR = '#d1fae5'

/** An uppercase label along an arc around a round button, centred on it. Takes no touches. */
export function CircularLabelRing(props: CircularLabelRingProps) {
  const { text, arcPosition, buttonDiameter, gap, fontSize, letterSpacing, strokeColor, strokeWidth } = props
  const id = useId()
  const arcId = `arc${id}`
  const fadeId = `fade${id}`
  const radius = buttonDiameter / 2 + gap + fontSize / 2
  const size = 2 * (radius + 2 * fontSize)
  const center = size / 2
  const letters = (look: TextProps) => (
    <Text
      {...look}
      textAnchor="middle"
      fontFamily="sans-serif"
      fontWeight="900"
      fontSize={fontSize}
      letterSpacing={letterSpacing}
    >
      <TextPath href={`#${arcId}`} startOffset="50%">
        {text.toUpperCase()}
      </TextPath>
    </Text>
  )
  const outline = { fill: 'none', stroke: strokeColor, strokeLinejoin: 'round' } as const
  const apex = arcPosition === 'top' ? center - radius : center + radius
  return (
    <View aria-hidden pointerEvents="none" style={styles.middle}>
      <Svg width={size} height={size} style={[styles.surface, { transform: [{ translateY: props.verticalOffset }] }]}>
        <Defs>
          <Path id={arcId} d={arcPath(arcPosition, center, radius, props.arcFraction)} />
          <LinearGradient
            id={fadeId}
            gradientUnits="userSpaceOnUse"
            x1={center}
            x2={center}
            y1={apex - 0.55 * fontSize}
            y2={apex + 0.55 * fontSize}
          >
            {fadeStops(props.submergeMidpoint).map(([offset, opacity], index) => (
              <Stop key={index} offset={offset} stopColor="#FFFFFF" stopOpacity={opacity} />
            ))}
          </LinearGradient>
        </Defs>
        {letters({ ...outline, strokeWidth: 4 * strokeWidth })}
        {letters({ ...outline, strokeOpacity: 0.42, strokeWidth: 2.4 * strokeWidth })}
        {letters({ ...outline, strokeWidth: strokeWidth + 0.3 })}
        {letters({ fill: SUNKEN_COLOR })}
        {letters({ fill: `url(#${fadeId})` })}
      </Svg>
    </View>
  )
}

/** The path runs from left to right in both positions, so that the label is readable. */
export function arcPath(position: 'top' | 'bottom', center: number, radius: number, fraction: number): string {
  const isTop = position === 'top'
  const middle = isTop ? -Math.PI / 2 : Math.PI / 2
  const half = Math.PI * fraction * (isTop ? 1 : -1)
  const point = (angle: number) =>
    [Math.cos(angle), Math.sin(angle)].map(part => (center + radius * part).toFixed(3)).join(' ')
  const flags = `${fraction > 0.5 ? 1 : 0} ${isTop ? 1 : 0}`
  return `M ${point(middle - half)} A ${radius} ${radius} 0 ${flags} ${point(middle + half)}`
}

/** Gradient stops (position, opacity) from the top of the letters to the bottom. */
export const fadeStops = (midpoint: number): [number, number][] => [
  [0, 1],
  [clamp(midpoint - 0.06), 0.95],
  [clamp(midpoint), 0.55],
  [0.78, 0.18],
  [1, 0],
]

const clamp = (value: number) => Math.min(1, Math.max(0, value))

const styles = StyleSheet.create({
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // Mustn't shrink to the smaller button inside.
  surface: { flexShrink: 0 },
})
