import { memo } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Circle } from 'react-native-svg'

import { Text, useTheme } from '@/ui'

type DonutProps = {
  /** Heading above the ring. */
  title: string
  parts: readonly { value: number; color: string }[]
  /** Text in the middle. */
  label: string
  value: string
}

const SIZE = 122
const OUTER = SIZE / 2 - 4
const INNER = OUTER * 0.62
const RADIUS = (OUTER + INNER) / 2
const LENGTH = 2 * Math.PI * RADIUS

export const Donut = memo(function Donut({ title, parts, label, value }: DonutProps) {
  const { colors } = useTheme()
  const total = parts.reduce((sum, part) => sum + part.value, 0)
  const ring = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: OUTER - INNER, fill: 'none' }
  let before = 0
  return (
    <View style={styles.donut}>
      <Text variant="caption" align="center">
        {title}
      </Text>
      <View>
        <Svg width={SIZE} height={SIZE}>
          {total === 0 && <Circle {...ring} stroke={colors.fill} />}
          {total > 0 &&
            parts.map((part, index) => {
              const start = before / total
              before += part.value
              return (
                <Circle
                  key={index}
                  {...ring}
                  stroke={part.color}
                  strokeDasharray={[(part.value / total) * LENGTH, LENGTH]}
                  transform={`rotate(${start * 360 - 90} ${SIZE / 2} ${SIZE / 2})`}
                />
              )
            })}
        </Svg>
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.middle]}>
          <Text variant="overline" style={styles.label}>
            {label}
          </Text>
          <Text variant="strong" numberOfLines={1} adjustsFontSizeToFit>
            {value}
          </Text>
        </View>
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  donut: { alignItems: 'center', gap: 6 },
  middle: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 28 },
  label: { fontSize: 9, lineHeight: 12 },
})
