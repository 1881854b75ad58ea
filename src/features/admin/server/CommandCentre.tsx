import { ScrollView, StyleSheet, View } from 'react-native'

import { StatGrid, StatTile, Text, useInsets } from '@/ui'

import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { type CoreMetrics } from './coreMetrics'
import { formatBytesShort } from './coreTexts'
import { Lamps } from './Lamps'
import { LogPanel } from './LogPanel'
import { MetricCard } from './MetricCard'
import { ServerCard } from './ServerCard'
import { useCore } from './useCore'

/** Watches the server and drives its CORE service. */
export const AdminCoreCommandCenterModal = (area: ConsoleAreaProps) => (
  <ConsoleModal {...area} title="CORE — Centrum dowodzenia" subtitle="Brontavi™">
    <CommandCentre />
  </ConsoleModal>
)

function CommandCentre() {
  const insets = useInsets()
  const { light, samples, measuredAt, failure, log, isBusy, start, stop, refresh } = useCore()
  const metrics = samples.at(-1)
  return (
    <View style={styles.page}>
      <View style={styles.top}>
        <Lamps light={light} isBusy={isBusy} onStart={start} onStop={stop} onRefresh={refresh} />
        <LogPanel log={log} />
      </View>
      <ScrollView scrollsToTop={false} contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 24 }]}>
        {metrics && (
          <>
            <ServerCard metrics={metrics} measuredAt={measuredAt} />
            <Loads samples={samples} metrics={metrics} />
            <Text variant="overline" role="heading" style={styles.heading}>
              Operacje platformy
            </Text>
            <Counters metrics={metrics} />
          </>
        )}
        {failure !== null && (
          <Text color="danger" align="center" role="alert">
            {failure}
          </Text>
        )}
      </ScrollView>
    </View>
  )
}

function Loads({ samples, metrics }: { samples: readonly CoreMetrics[]; metrics: CoreMetrics }) {
  const { cpu, memory, disk, process } = metrics
  const { rssBytes, heapUsedBytes, heapTotalBytes } = process
  const load = (cpu.load5 ?? cpu.load1 ?? 0).toFixed(2)
  return (
    <>
      <MetricCard
        title="Procesor"
        subtitle="Natężenie pracy CPU"
        percent={cpu.percent}
        color="#3b82f6"
        history={samples.map(({ cpu }) => cpu.percent)}
        notes={[`Load avg ${load}`, `${cpu.cores} rdzeni`]}
      />
      <MetricCard
        title="Pamięć operacyjna"
        subtitle="RAM serwera"
        percent={memory.percent}
        color="#8b5cf6"
        history={samples.map(({ memory }) => memory.percent)}
        notes={[formatBytesShort(memory.usedBytes), formatBytesShort(memory.totalBytes)]}
      />
      <MetricCard
        title="Dysk"
        subtitle="Pojemność wolumenu danych"
        percent={disk.percent}
        color="#f59e0b"
        history={samples.map(({ disk }) => disk.percent)}
        notes={[formatBytesShort(disk.usedBytes), formatBytesShort(disk.totalBytes)]}
      />
      <MetricCard
        title="Pamięć procesu Node"
        subtitle="RSS / heap serwera aplikacji"
        percent={heapTotalBytes ? (heapUsedBytes / heapTotalBytes) * 100 : 0}
        color="#10b981"
        history={samples.map(({ process }) => process.rssBytes / 1024 ** 2)}
        notes={[
          `RSS ${formatBytesShort(rssBytes)}`,
          `Heap ${formatBytesShort(heapUsedBytes)} / ${formatBytesShort(heapTotalBytes)}`,
        ]}
      />
    </>
  )
}

const SLOW_PING_MS = 50

function Counters({ metrics: { network, database, app } }: { metrics: CoreMetrics }) {
  const { poolActive, poolMax, latencyMs } = database
  const counters: [label: string, value: string | number, color: string][] = [
    ['Req / min', network.requestsPerMin, 'info'],
    ['Połączenia', network.activeConnections, 'purple'],
    ['DB pool', `${poolActive}/${poolMax}`, 'accent'],
    ['DB ping', `${latencyMs} ms`, latencyMs > SLOW_PING_MS ? 'warning' : 'accent'],
    ['Oferty PENDING', app.offersPending, 'warning'],
    ['Radar push ON', app.radarPushActive, 'accent'],
    ['Aktywni użytk.', app.activeUsers, 'info'],
    ['Kolejka push', app.pushQueueDepth, 'purple'],
  ]
  return (
    <StatGrid>
      {counters.map(([label, value, color]) => (
        <StatTile key={label} label={label} value={String(value)} color={color} isColored />
      ))}
    </StatGrid>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  top: { gap: 12, paddingHorizontal: 16, paddingBottom: 12 },
  content: { gap: 14, paddingHorizontal: 16, paddingTop: 4 },
  heading: { marginTop: 6 },
})
