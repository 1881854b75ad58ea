/*
 * Draws the prices as a line over a fading area, spread evenly across the width.
 */
import { memo } from 'react'
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg'

import { GREEN } from './colors'

const HEIGHT = 50
const LOWEST = 45

/** The curve of a price that has fallen. */
export const PriceHistoryChart = memo(function PriceHistoryChart(props: { data: readonly number[]; width: number }) {
  const { data, width } = props
  const least = Math.min(...data)
  // A flat series would divide by zero, so its range becomes 1. The highest value lands at y = 5
  // and the least at 45, which leaves room for the stroke: in 0.9 to 1.05, 1.02 lies at 45 - 40 *
  // 0.12 / 0.15 = 13.
  const range = Math.max(...data) - least || 1
  const points = data.map(
    (value, index) => `${(index / (data.length - 1)) * width} ${LOWEST - (40 * (value - least)) / range}`,
  )
  const line = `M ${points.join(' L ')}`
  return (
    <Svg width={width} height={HEIGHT}>
      <Defs>
        <LinearGradient id="price-fall" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={GREEN} stopOpacity={0.4} />
          <Stop offset="1" stopColor={GREEN} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Path d={`${line} L ${width} ${HEIGHT} L 0 ${HEIGHT} Z`} fill="url(#price-fall)" />
      <Path d={line} fill="none" stroke={GREEN} strokeWidth={3} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  )
})
