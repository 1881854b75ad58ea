import { memo, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg'

import { Card, Text } from '@/ui'

import { ShareBar } from '../shared/ShareBar'
import { formatPercent, toneForPercent } from './coreTexts'

type MetricCardProps = {
  title: string
  subtitle: string
  percent: number
  /** Colour of the line. */
  color: string
  /** Oldest first. */
  history: readonly number[]
  /** Texts under the bar, left and right. */
  notes: readonly [string, string]
}

export function MetricCard({ title, subtitle, percent, color, history, notes }: MetricCardProps) {
  const tone = toneForPercent(percent)
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <View style={styles.titles}>
          <Text variant="heading">{title}</Text>
          <Text variant="caption">{subtitle}</Text>
        </View>
        <Text variant="price" color={tone}>
          {formatPercent(percent)}
        </Text>
      </View>
      <Sparkline values={history.length > 1 ? history : [percent, percent]} color={color} />
      <ShareBar percent={percent} color={tone} />
      <View style={styles.row}>
        {notes.map((note, index) => (
          <Text key={index} variant="caption" align={index ? 'right' : 'left'} style={styles.note}>
            {note}
          </Text>
        ))}
      </View>
    </Card>
  )
}

const HEIGHT = 44

const Sparkline = memo(function Sparkline({ values, color }: { values: readonly number[]; color: string }) {
  const [width, setWidth] = useState(0)
  const line = sparkPath(values, width, HEIGHT)
  const gradient = `spark-${color.slice(1)}`
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.spark}>
      {width > 0 && (
        <Svg width={width} height={HEIGHT}>
          <Defs>
            <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={color} stopOpacity={0.55} />
              <Stop offset="1" stopColor={color} stopOpacity={0.02} />
            </LinearGradient>
          </Defs>
          <Path d={`${line} L ${width} ${HEIGHT} L 0 ${HEIGHT} Z`} fill={`url(#${gradient})`} />
          <Path d={line} fill="none" stroke={color} strokeWidth={2} strokeLinejoin="round" />
        </Svg>
      )}
    </View>
  )
})

/** SVG path through the values, 2 off the upper and lower edge. The scale always includes 0 and 1. */
function sparkPath(values: readonly number[], width: number, height: number): string {
  if (values.length < 2) return ''
  const bottom = Math.min(...values, 0)
  const span = Math.max(...values, 1) - bottom
  const points = values.map((value, index) => {
    const x = (index * width) / (values.length - 1)
    const y = height - ((value - bottom) / span) * (height - 4) - 2
    return `${x.toFixed(1)} ${y.toFixed(1)}`
  })
  return `M ${points.join(' L ')}`
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 12 },
  titles: { flex: 1 },
  note: { flexShrink: 1 },
  spark: { height: HEIGHT },
})
