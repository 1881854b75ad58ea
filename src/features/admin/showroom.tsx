import { type ReactNode, useMemo } from 'react'
import { View } from 'react-native'

import { useNow } from '@/core/hooks'

import { MetricCard } from './server/MetricCard'
import { makePreviewMetrics } from './server/previewMetrics'
import { ServerCard } from './server/ServerCard'
import { ShareBar } from './shared/ShareBar'
import { Donut } from './statistics/Donut'
import { type Bucket } from './statistics/series'
import { StatsChart } from './statistics/StatsChart'

const SAMPLES = 36

function Server() {
  const now = useNow()
  const samples = Array.from({ length: SAMPLES }, (_, index) => makePreviewMetrics(now - (SAMPLES - 1 - index) * 1000))
  const metrics = samples.at(-1)!
  return (
    <View style={{ gap: 14 }}>
      <ServerCard metrics={metrics} measuredAt={now} />
      <MetricCard
        title="Procesor"
        subtitle="Natężenie pracy CPU"
        percent={metrics.cpu.percent}
        color="#3b82f6"
        history={samples.map(({ cpu }) => cpu.percent)}
        notes={['', `${metrics.cpu.cores} rdzeni`]}
      />
    </View>
  )
}

function Charts() {
  const buckets = useMemo(
    () =>
      Array.from({ length: 24 }, (_, hour): Bucket => {
        const visits = Math.round(40 + 30 * Math.sin(hour / 3))
        return { name: `${hour}:00`, pageViews: visits, uniqueViews: visits, offers: 0, users: 0 }
      }),
    [],
  )
  return (
    <View style={{ gap: 14 }}>
      <StatsChart buckets={buckets} seriesId="pageViews" color="#10b981" />
      <StatsChart buckets={[]} seriesId="pageViews" color="#10b981" />
      <View style={{ flexDirection: 'row', justifyContent: 'space-around' }}>
        <Donut title="Kilka części" parts={parts} label="Ofert" value="236" />
        <Donut title="Jedna" parts={parts.slice(0, 1)} label="Ofert" value="7" />
      </View>
      <ShareBar percent={62} color="accent" />
    </View>
  )
}

const parts = [
  { value: 5, color: '#10b981' },
  { value: 3, color: '#3b82f6' },
  { value: 2, color: '#8b5cf6' },
]

export const adminShowroom: { title: string; render: () => ReactNode }[] = [
  { title: 'Console: server', render: () => <Server /> },
  { title: 'Console: charts', render: () => <Charts /> },
]
