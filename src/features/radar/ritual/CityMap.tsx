/*
 * Draws a square decorative map from fixed fractions of its side, so it looks the same at any
 * size. It is memoised and takes nothing but `size`, so a parent that renders again with the same
 * size doesn't redraw its many lines.
 */
import { memo } from 'react'
import Svg, { Circle, Defs, Line, RadialGradient, Rect, Stop } from 'react-native-svg'

/**
 * Shares run from 0 to 1 in both directions; indexes 0, 4, 8 and 12 are main streets, drawn
 * thicker across.
 */
const STREETS = Array.from({ length: 16 }, (_, index) => ({ share: index / 15, isMain: index % 4 === 0 }))

/** Map of no particular city: a few streets, a park and water. */
export const CityMap = memo(function CityMap({ size }: { size: number }) {
  // Turns a fraction into a coordinate: 0.05 of 400 is 20.
  const at = (share: number) => share * size
  return (
    <Svg width={size} height={size}>
      <Defs>
        <RadialGradient id="ritual-city" r="65%">
          <Stop offset="0" stopColor="#2a3a4c" />
          <Stop offset="1" stopColor="#000000" stopOpacity={0.8} />
        </RadialGradient>
      </Defs>
      <Rect width={size} height={size} fill="#141c26" />
      <Rect width={size} height={size} fill="url(#ritual-city)" />
      {STREETS.map(({ share, isMain }) => (
        <Line
          key={`across-${share}`}
          x1={at(0.02)}
          y1={at(0.05 + 0.9 * share)}
          x2={at(0.98)}
          y2={at(0.08 + 0.88 * share)}
          stroke="#c8d6e5"
          strokeOpacity={0.15}
          strokeWidth={isMain ? 2 : 0.8}
        />
      ))}
      {STREETS.map(({ share }) => (
        <Line
          key={`along-${share}`}
          x1={at(0.04 + 0.92 * share)}
          y1={at(0.04)}
          x2={at(0.06 + 0.88 * share)}
          y2={at(0.96)}
          stroke="#c8d6e5"
          strokeOpacity={0.12}
          strokeWidth={0.8}
        />
      ))}
      <Circle cx={at(0.375)} cy={at(0.225)} r={at(0.1375)} fill="#2e7d4f" fillOpacity={0.35} />
      <Circle cx={at(0.575)} cy={at(0.325)} r={at(0.099)} fill="#2f7fc1" fillOpacity={0.3} />
    </Svg>
  )
})
