import { ScrollView, StyleSheet, View } from 'react-native'

import { request } from '@/core/api'
import { useUserQuery } from '@/core/query'
import { formatPolishNumber } from '@/domain/polishNumber'
import { type AnyColor, Card, StatGrid, StatTile, Text, useInsets, WaitingPanel } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { ShareBar } from '../shared/ShareBar'
import { StaleNote } from '../shared/StaleNote'
import { type RadarAnalytics, readRadarAnalytics } from './readAnalytics'

/** Criteria of the buyers' radars, and whether their notifications arrive. */
export const AdminRadarAnalyticsModal = (area: ConsoleAreaProps) => (
  <ConsoleModal {...area} title="Analityka Rivezo">
    <Analytics />
  </ConsoleModal>
)

function Analytics() {
  const insets = useInsets()
  const { data, error, refetch } = useUserQuery({
    key: ['admin-radar-analytics'],
    load: ({ token }, signal) =>
      request('/api/mobile/v1/admin/radar-analytics', {
        token,
        signal,
        read: readRadarAnalytics,
        headers: { 'Cache-Control': 'no-cache' },
      }),
  })
  const failure = error && consoleFailureText(error, 'Nie udało się pobrać analityki.')
  return (
    <ScrollView scrollsToTop={false} contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 24 }]}>
      {data ? (
        <>
          <StaleNote failure={failure} />
          <Figures analytics={data} />
        </>
      ) : (
        <WaitingPanel failure={failure} onRetry={refetch} />
      )}
    </ScrollView>
  )
}

const HEALTHY = 95
const AILING = 85
const LOWEST_HEALTH_BAR = 3
const LOWEST_BAR = 2

function Figures({ analytics }: { analytics: RadarAnalytics }) {
  const { activeRadars, preferences, notices, failedNotices, health, thresholds, cities } = analytics
  const healthColor = health >= HEALTHY ? 'success' : health >= AILING ? 'warning' : 'danger'
  const tiles: [label: string, value: number, color: AnyColor][] = [
    ['Aktywne radary push', activeRadars, 'purple'],
    ['Preferencje', preferences, 'info'],
    ['Notyfikacje', notices, '#FF2D55'],
    ['Błędy', failedNotices, 'danger'],
  ]
  return (
    <>
      <Card style={styles.card}>
        <Text variant="title">Radar Control Center</Text>
        <Text variant="caption">Monitoring jakości wysyłki, progów dopasowania i aktywności miast.</Text>
        <View style={styles.row}>
          <Text variant="label" style={styles.name}>
            Zdrowie push
          </Text>
          <Text variant="price" color={healthColor}>{`${health.toFixed(1)}%`}</Text>
        </View>
        <ShareBar percent={Math.max(LOWEST_HEALTH_BAR, health)} color={healthColor} />
      </Card>
      <StatGrid>
        {tiles.map(([label, value, color]) => (
          <StatTile key={label} label={label} value={formatPolishNumber(value)} color={color} isColored />
        ))}
      </StatGrid>
      <Bars
        title="Rozkład progów dopasowania"
        bars={[
          ['100% (Ultra strict)', thresholds.strict, '#FF2D55'],
          ['85-99%', thresholds.high, 'purple'],
          ['70-84%', thresholds.medium, 'info'],
          ['50-69%', thresholds.broad, 'success'],
        ]}
      />
      <Bars
        title="Top miasta"
        bars={cities.map(({ city, count }) => [city, count, '#30B0C7'])}
        empty="Brak danych miast."
      />
    </>
  )
}

type BarsProps = { title: string; bars: [label: string, count: number, color: AnyColor][]; empty?: string }

/** Bar chart. The highest count fills its bar. */
function Bars({ title, bars, empty }: BarsProps) {
  const most = Math.max(1, ...bars.map(([, count]) => count))
  return (
    <>
      <Text variant="heading" style={styles.heading}>
        {title}
      </Text>
      <Card style={styles.card}>
        {bars.length === 0 && <Text variant="caption">{empty}</Text>}
        {bars.map(([label, count, color], index) => (
          <View key={index} style={styles.bar}>
            <View style={styles.row}>
              <Text variant="label" style={styles.name}>
                {label}
              </Text>
              <Text variant="label">{formatPolishNumber(count)}</Text>
            </View>
            <ShareBar percent={Math.max(LOWEST_BAR, (count / most) * 100)} color={color} />
          </View>
        ))}
      </Card>
    </>
  )
}

const styles = StyleSheet.create({
  content: { gap: 14, width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 16, paddingTop: 4 },
  card: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1 },
  heading: { marginTop: 6 },
  bar: { gap: 6 },
})
