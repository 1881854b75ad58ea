import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, LinearGradient, Path, Stop, Text, TextPath, type TextProps } from 'react-native-svg'

type CircularLabelRingProps = {
  text?: string
  /** Over the top of the button, or under its bottom. */
  arcPosition: 'top' | 'bottom'
  buttonDiameter: number
  gap?: number
  fontSize?: number
  letterSpacing?: number
  color?: string
  strokeColor?: string
  strokeWidth?: number
  /** Share of the full circle. */
  arcFraction?: number
  /** Moves the ring down. */
  verticalOffset?: number
  /** Fades the letters across their height, as if they sank into the button. */
  submerge?: boolean
  submergeMidpoint?: number
  /** Colour of the faded letters. They also get a wide outline, to stand out from any background. */
  sunkenColor?: string
}

/** An uppercase label along an arc around a round button, centred on it. Takes no touches. */
export function CircularLabelRing({
  text = '',
  arcPosition,
  buttonDiameter,
  gap = 14,
  fontSize = 11,
  letterSpacing = 2.2,
  color = '#FFFFFF',
  strokeColor = 'rgba(0,0,0,0.32)',
  strokeWidth = 0.4,
  arcFraction = 0.62,
  verticalOffset = 0,
  submerge = false,
  submergeMidpoint = 0.42,
  sunkenColor,
}: CircularLabelRingProps) {
  const id = useId()
  const arcId = `arc${id}`
  const fadeId = `fade${id}`
  const label = text.trim().toUpperCase()
  if (!label) return null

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
        {label}
      </TextPath>
    </Text>
  )
  const outline = { fill: 'none', stroke: strokeColor, strokeLinejoin: 'round' } as const
  const apex = arcPosition === 'top' ? center - radius : center + radius
  return (
    <View aria-hidden pointerEvents="none" style={styles.middle}>
      <Svg width={size} height={size} style={[styles.surface, { transform: [{ translateY: verticalOffset }] }]}>
        <Defs>
          <Path id={arcId} d={arcPath(arcPosition, center, radius, arcFraction)} />
          {submerge && (
            <LinearGradient
              id={fadeId}
              gradientUnits="userSpaceOnUse"
              x1={center}
              x2={center}
              y1={apex - 0.55 * fontSize}
              y2={apex + 0.55 * fontSize}
            >
              {fadeStops(submergeMidpoint).map(([offset, opacity], index) => (
                <Stop key={index} offset={offset} stopColor={color} stopOpacity={opacity} />
              ))}
            </LinearGradient>
          )}
        </Defs>
        {sunkenColor && letters({ ...outline, strokeWidth: 4 * strokeWidth })}
        {submerge && letters({ ...outline, strokeOpacity: 0.42, strokeWidth: 2.4 * strokeWidth })}
        {letters({ ...outline, strokeWidth: submerge ? strokeWidth + 0.3 : strokeWidth })}
        {submerge && sunkenColor && letters({ fill: sunkenColor })}
        {letters({ fill: submerge ? `url(#${fadeId})` : color })}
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
