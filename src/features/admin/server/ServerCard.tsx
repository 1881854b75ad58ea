import Cpu from 'lucide-react-native/icons/cpu'
import { StyleSheet, View } from 'react-native'
import Svg, { Circle } from 'react-native-svg'

import { Card, type ColorName, Icon, Pill, Text, useTheme, withAlpha } from '@/ui'

import { formatTimeOfDay } from '../shared/warsawTime'
import { type CoreMetrics } from './coreMetrics'
import { formatPercent, formatUptime, toneForPercent } from './coreTexts'

/** The server's name, uptime and load. */
export function ServerCard({ metrics, measuredAt }: { metrics: CoreMetrics; measuredAt: number }) {
  const { colors } = useTheme()
  const { cpu, memory, disk, host, uptimeSec } = metrics
  const tone = toneForPercent(Math.max(cpu.percent, memory.percent, disk.percent))
  const load = cpu.load1 === undefined ? '' : ` · load ${cpu.load1.toFixed(2)}`
  return (
    <Card style={[styles.card, { borderColor: withAlpha(colors[tone], 0.6) }]}>
      <View style={styles.row}>
        <Icon icon={Cpu} size={24} color={tone} />
        <View style={styles.texts}>
          <Text variant="heading" numberOfLines={1}>
            {host}
          </Text>
          <Text variant="caption">{`Uptime ${formatUptime(uptimeSec)} · ${formatTimeOfDay(measuredAt)}`}</Text>
        </View>
        <Pill title="CORE" color={tone} />
      </View>
      <View style={styles.row}>
        <Ring percent={cpu.percent} color={tone} />
        <View style={styles.texts}>
          <Text variant="overline">Obciążenie CPU</Text>
          <Text variant="display" role="presentation" color={tone}>
            {formatPercent(cpu.percent)}
          </Text>
          <Text variant="caption">{`${cpu.cores} rdzeni${load}`}</Text>
        </View>
      </View>
    </Card>
  )
}

const CIRCUMFERENCE = 226

function Ring({ percent, color }: { percent: number; color: ColorName }) {
  const { colors } = useTheme()
  const circle = { cx: 44, cy: 44, r: 36, strokeWidth: 8, fill: 'none' }
  return (
    <Svg width={88} height={88}>
      <Circle {...circle} stroke={colors.fill} />
      <Circle
        {...circle}
        stroke={colors[color]}
        strokeLinecap="round"
        strokeDasharray={[(percent / 100) * CIRCUMFERENCE, CIRCUMFERENCE]}
        transform="rotate(-90 44 44)"
      />
    </Svg>
  )
}

const styles = StyleSheet.create({
  card: { gap: 14, borderWidth: 1.5 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  texts: { flex: 1 },
})
