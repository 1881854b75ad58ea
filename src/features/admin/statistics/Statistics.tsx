import { useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { request } from '@/core/api'
import { useUserQuery } from '@/core/query'
import { ListPage, SegmentedControl, Text, useInsets, withHaptic } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { StaleNote } from '../shared/StaleNote'
import { MarketHead, MarketRow, useMarketPrices } from './Market'
import { type MarketBucket } from './marketView'
import { type ChartChoice, Overview } from './Overview'
import { readStats, type Visitor } from './readStats'
import { VisitorRow, VisitorsHead } from './Visitors'

const tabs = [
  { value: 'overview', title: 'Przegląd' },
  { value: 'market', title: 'Rynek' },
  { value: 'visitors', title: 'Live IP' },
] as const

type Tab = (typeof tabs)[number]['value']
type Shown = { tab: Tab; choice: ChartChoice }

/** Statistics of the service: users, visits, offers and the market. */
export function AdminStatisticsModal(area: ConsoleAreaProps) {
  // Held here, because the modal's content unmounts when it closes.
  const [view, setView] = useState<Shown>({
    tab: 'overview',
    choice: { seriesId: 'pageViews', period: 'Ostatnie 30 Dni' },
  })
  return (
    <ConsoleModal {...area} title="Analityka" subtitle="Raport systemowy · Europe/Warsaw">
      <Statistics view={view} onChange={setView} />
    </ConsoleModal>
  )
}

type Row = { kind: 'place'; bucket: MarketBucket } | { kind: 'visitor'; visitor: Visitor }

function Statistics({ view, onChange }: { view: Shown; onChange: (view: Shown) => void }) {
  const insets = useInsets()
  const { tab, choice } = view
  const {
    data: stats,
    error,
    refetch,
  } = useUserQuery({
    key: ['admin-stats'],
    load: ({ token }, signal) =>
      request('/api/mobile/v1/admin/stats', {
        token,
        signal,
        read: readStats,
        headers: { 'Cache-Control': 'no-cache' },
      }),
  })
  const failure = error && consoleFailureText(error, 'Nie udało się pobrać statystyk.')
  const market = useMarketPrices(stats?.offers ?? nothing)
  const { buckets } = market.view
  const rows = useMemo((): Row[] | undefined => {
    if (tab === 'market') return buckets.map(bucket => ({ kind: 'place', bucket }))
    return tab === 'visitors' ? stats?.visitors.map(visitor => ({ kind: 'visitor', visitor })) : []
  }, [tab, buckets, stats])
  const enter = market.place.city === undefined ? market.enter : undefined

  const changeTab = withHaptic('selection', (next: Tab) => onChange({ ...view, tab: next }))
  const head = stats && (
    <View style={styles.head}>
      <SegmentedControl options={tabs} value={tab} onChange={changeTab} />
      <StaleNote failure={failure} />
      {tab === 'overview' && (
        <Overview stats={stats} choice={choice} onChoose={next => onChange({ ...view, choice: next })} />
      )}
      {tab === 'market' && stats.offers.length > 0 && <MarketHead market={market} />}
      {tab === 'market' && stats.offers.length === 0 && (
        <Text variant="caption" align="center">
          Brak ofert do analizy rynku.
        </Text>
      )}
      {tab === 'visitors' && <VisitorsHead countries={stats.countries} />}
    </View>
  )
  return (
    <ListPage
      rows={stats && rows}
      keyOf={row => (row.kind === 'place' ? `place ${row.bucket.key}` : `visitor ${row.visitor.ip}`)}
      getItemType={row => row.kind}
      renderItem={({ item, index }) =>
        item.kind === 'place' ? (
          <MarketRow bucket={item.bucket} rank={index + 1} most={buckets[0]?.average || 1} onEnter={enter} />
        ) : (
          <VisitorRow visitor={item.visitor} />
        )
      }
      header={head}
      empty={<></>}
      failure={failure}
      onRefresh={refetch}
      contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
    />
  )
}

const nothing: never[] = []

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 14, paddingBottom: 12 },
})
