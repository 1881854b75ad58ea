import { memo, useRef, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Svg, { Defs, Line, LinearGradient, Path, Stop, Text as SvgText } from 'react-native-svg'
import { scheduleOnRN } from 'react-native-worklets'

import { formatPolishNumber } from '@/domain/polishNumber'
import { haptic } from '@/platform/haptics'
import { adjustableProps, Text, type Theme, useStyles, useTheme } from '@/ui'

import { type Bucket, type SeriesId } from './series'

type StatsChartProps = { buckets: readonly Bucket[]; seriesId: SeriesId; color: string }

const HEIGHT = 260
const margin = { left: 38, right: 12, top: 16, bottom: 36 }
const PLOT_HEIGHT = HEIGHT - margin.top - margin.bottom

/** Chart of one series. Touching a point shows its value; at first the newest is selected. */
export function StatsChart({ buckets, seriesId, color }: StatsChartProps) {
  const styles = useStyles(createStyles)
  const [width, setWidth] = useState(0)
  const [picked, setPicked] = useState({ buckets, seriesId, index: Infinity })
  const isOld = picked.buckets !== buckets || picked.seriesId !== seriesId
  const selected = Math.min(isOld ? Infinity : picked.index, buckets.length - 1)
  const plotWidth = Math.max(1, width - margin.left - margin.right)
  const point = buckets[selected]

  // A ref, because several touches may come before the next render.
  const felt = useRef(selected)
  felt.current = selected
  const pick = (index: number) => {
    const next = Math.min(buckets.length - 1, Math.max(0, index))
    if (next === felt.current) return
    felt.current = next
    haptic('selection')
    setPicked({ buckets, seriesId, index: next })
  }
  const pickAt = (x: number) => pick(Math.round(((x - margin.left) / plotWidth) * (buckets.length - 1)))
  const gesture = Gesture.Pan()
    .activeOffsetX([-6, 6])
    .failOffsetY([-12, 12])
    .onBegin(({ x }) => {
      scheduleOnRN(pickAt, x)
    })
    .onUpdate(({ x }) => {
      scheduleOnRN(pickAt, x)
    })

  if (!point) {
    return (
      <View style={[styles.plot, styles.middle]}>
        <Text variant="caption">Brak danych wykresu.</Text>
      </View>
    )
  }
  const values = buckets.map(bucket => bucket[seriesId])
  const top = Math.max(1, ...values)
  return (
    <View style={styles.chart}>
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <View
          aria-label="Punkt wykresu"
          aria-valuemin={0}
          aria-valuemax={buckets.length - 1}
          aria-valuenow={selected}
          aria-valuetext={`${point.name}: ${point[seriesId]}`}
          {...adjustableProps(direction => pick(selected + direction))}
          onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
          style={styles.plot}
        >
          {width > 0 && (
            <>
              <Plot buckets={buckets} seriesId={seriesId} color={color} width={width} />
              <Cursor x={xOf(selected, buckets.length, plotWidth)} y={yOf(point[seriesId], top)} color={color} />
            </>
          )}
        </View>
      </GestureDetector>
      <View style={styles.readout}>
        <Text variant="overline">{point.name}</Text>
        <Text variant="title" role="presentation">
          {formatPolishNumber(point[seriesId])}
        </Text>
        <Text variant="caption">Przesuń palcem po wykresie</Text>
      </View>
    </View>
  )
}

const xOf = (index: number, count: number, plotWidth: number) =>
  margin.left + (index / Math.max(1, count - 1)) * plotWidth
const yOf = (value: number, top: number) => margin.top + PLOT_HEIGHT * (1 - value / top)

// Browsers draw SVG texts with serifs by default.
const smallText = {
  fontSize: 9,
  fontWeight: '600',
  fontFamily: Platform.select({ web: 'system-ui, sans-serif' }),
} as const

const MAX_LABELS = 6
const LABEL_WIDTH = 34
const LABEL_GAP = 8
const BOTTOM = margin.top + PLOT_HEIGHT

/** The static part of the chart, memoized because each touch re-renders the rest. */
const Plot = memo(function Plot({ buckets, seriesId, color, width }: StatsChartProps & { width: number }) {
  const { colors } = useTheme()
  const values = buckets.map(bucket => bucket[seriesId])
  const top = Math.max(1, ...values)
  const plotWidth = Math.max(1, width - margin.left - margin.right)
  const points = values.map((value, index) => ({ x: xOf(index, values.length, plotWidth), y: yOf(value, top) }))
  const line = `M ${points.map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`).join(' L ')}`
  const labels = Math.min(MAX_LABELS, Math.max(1, Math.floor(plotWidth / (LABEL_WIDTH + LABEL_GAP))))
  const labelled = Math.ceil(Math.max(1, values.length / labels))
  const small = { ...smallText, fill: colors.textMuted }
  return (
    <View pointerEvents="none">
      <Svg width={width} height={HEIGHT}>
        <Defs>
          <LinearGradient id="stats-area" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={color} stopOpacity={0.35} />
            <Stop offset="1" stopColor={color} stopOpacity={0.02} />
          </LinearGradient>
        </Defs>
        {[0, 0.5, 1].map(share => (
          <Line
            key={share}
            x1={margin.left}
            x2={width - margin.right}
            y1={yOf(share, 1)}
            y2={yOf(share, 1)}
            stroke={colors.border}
            strokeDasharray={[4, 4]}
          />
        ))}
        <Path d={`${line} L ${points.at(-1)!.x} ${BOTTOM} L ${points[0]!.x} ${BOTTOM} Z`} fill="url(#stats-area)" />
        <Path d={line} fill="none" stroke={color} strokeWidth={2.5} strokeLinecap="round" strokeLinejoin="round" />
        {points.map(({ x }, index) => {
          const isLast = index === points.length - 1
          // Leaves out labels that would overlap the last one, which ends at the edge.
          const isCrowded = width - x < 1.5 * LABEL_WIDTH + LABEL_GAP
          if (!isLast && (index % labelled !== 0 || isCrowded)) return null
          // A long name would be cut off at the edge.
          const place =
            isLast && index > 0 ? { x: width, textAnchor: 'end' as const } : { x, textAnchor: 'middle' as const }
          return (
            <SvgText key={index} y={HEIGHT - 10} {...place} {...small}>
              {buckets[index]!.name}
            </SvgText>
          )
        })}
        {[0.5, 1].map(share => (
          <SvgText key={share} x={6} y={yOf(share, 1) + 3} {...small}>
            {formatPolishNumber(top * share)}
          </SvgText>
        ))}
      </Svg>
    </View>
  )
})

function Cursor({ x, y, color }: { x: number; y: number; color: string }) {
  const { colors } = useTheme()
  const styles = useStyles(createStyles)
  return (
    <View pointerEvents="none" style={[styles.cursor, { transform: [{ translateX: x }] }]}>
      <Svg width={2} height={HEIGHT} style={styles.cursorLine}>
        <Line x1={1} x2={1} y1={margin.top} y2={BOTTOM} stroke={colors.textMuted} strokeDasharray={[3, 3]} />
      </Svg>
      <View style={[styles.dot, { backgroundColor: color, transform: [{ translateY: y - DOT / 2 }] }]} />
    </View>
  )
}

const DOT = 14

const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    chart: { gap: space.medium },
    plot: { height: HEIGHT },
    middle: { alignItems: 'center', justifyContent: 'center' },
    cursor: { position: 'absolute', left: 0, top: 0, height: HEIGHT },
    cursorLine: { position: 'absolute', left: -1 },
    dot: {
      position: 'absolute',
      left: -DOT / 2,
      width: DOT,
      height: DOT,
      borderRadius: DOT / 2,
      borderWidth: 2,
      borderColor: '#ffffff',
    },
    readout: {
      alignItems: 'center',
      padding: space.medium,
      borderRadius: radius.large,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.fill,
    },
  })
