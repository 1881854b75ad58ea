import { useDeferredValue, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { formatPolishNumber } from '@/domain/polishNumber'
import { pad2 } from '@/domain/timeLeft'
import { Card, Chip, Spinner, StatGrid, StatTile, Text, type Theme, useStyles, withHaptic } from '@/ui'

import { ChipChoice } from '../shared/ChipChoice'
import { countedOffers } from '../shared/formatCount'
import { type Insights } from './insights'
import { type Stats } from './readStats'
import { countPeriod, type PeriodName, periods, type SeriesId } from './series'
import { seriesLooks } from './seriesLooks'
import { StatsChart } from './StatsChart'

export type ChartChoice = { seriesId: SeriesId; period: PeriodName }

type OverviewProps = { stats: Stats; choice: ChartChoice; onChoose: (choice: ChartChoice) => void }

/** Key figures, the busiest days, and what happened over time. */
export function Overview({ stats, choice, onChoose }: OverviewProps) {
  const { figures, insights } = stats
  return (
    <>
      <StatGrid>
        <StatTile label="Użytkownicy" value={formatPolishNumber(figures.users)} />
        <StatTile label="Oferty" value={formatPolishNumber(figures.offers)} />
        <StatTile label="Aktywne" value={formatPolishNumber(figures.active)} />
        <StatTile label="Odsłony" value={formatPolishNumber(figures.pageViews)} />
        <StatTile label="Unikalne IP" value={formatPolishNumber(figures.uniqueViews)} />
      </StatGrid>
      {insights && <BestDays insights={insights} />}
      {insights && insights.monthlyOffers.length > 0 && <Months months={insights.monthlyOffers} />}
      <OverTime stats={stats} choice={choice} onChoose={onChoose} />
    </>
  )
}

function BestDays({ insights: { bestForVisits, bestForOffers, peakHour } }: { insights: Insights }) {
  if (!bestForVisits) return null
  return (
    <StatGrid>
      <StatTile
        label="Wizyty — najlepszy dzień"
        value={`${bestForVisits.day} (${bestForVisits.visits})`}
        note={peakHour === null ? undefined : `Szczyt: ${pad2(peakHour)}:00`}
      />
      {bestForOffers && (
        <StatTile label="Oferty — najlepszy dzień" value={`${bestForOffers.day} (${bestForOffers.offers})`} />
      )}
    </StatGrid>
  )
}

const LOWEST_BAR = 8

function Months({ months }: { months: Insights['monthlyOffers'] }) {
  const styles = useStyles(createStyles)
  const most = Math.max(1, ...months.map(({ count }) => count))
  return (
    <Card style={styles.card}>
      <Text variant="heading">Oferty w tym roku</Text>
      <View style={styles.bars}>
        {months.map(({ label, count }, index) => (
          <View key={index} aria-label={`${label}: ${count}`} style={styles.month}>
            <Text variant="badge" numberOfLines={1} style={styles.tiny}>
              {count}
            </Text>
            <View style={styles.track}>
              <View style={[styles.bar, { height: `${Math.max(LOWEST_BAR, (count / most) * 100)}%` }]} />
            </View>
            <Text variant="badge" color="textMuted" style={styles.tiny}>
              {label.slice(0, 3)}
            </Text>
          </View>
        ))}
      </View>
    </Card>
  )
}

function OverTime({ stats, choice, onChoose }: OverviewProps) {
  const styles = useStyles(createStyles)
  // Deferred, so that the chips respond before thousands of events are counted.
  const shown = useDeferredValue(choice)
  const buckets = useMemo(() => countPeriod(shown.period, stats), [shown.period, stats])
  const shownSeries = seriesLooks.find(({ id }) => id === shown.seriesId)!
  return (
    <Card style={styles.card}>
      <View style={styles.chips}>
        {seriesLooks.map(({ id, title, color, icon }) => {
          const total = buckets.reduce((sum, bucket) => sum + bucket[id], 0)
          return (
            <Chip
              key={id}
              title={total > 0 ? `${title} · ${formatPolishNumber(total)}` : title}
              icon={icon}
              color={color}
              isSelected={id === choice.seriesId}
              onPress={withHaptic('selection', () => onChoose({ ...choice, seriesId: id }))}
            />
          )
        })}
      </View>
      <ChipChoice
        options={periods.map(period => ({ value: period, title: period }))}
        value={choice.period}
        onChange={period => onChoose({ ...choice, period })}
      />
      <View>
        <StatsChart buckets={buckets} seriesId={shownSeries.id} color={shownSeries.color} />
        {shown !== choice && (
          <View style={styles.veil}>
            <Spinner />
            <Text variant="caption">Przeliczanie…</Text>
          </View>
        )}
      </View>
      {shown.period === 'Dni Szczytu' && stats.insights && <Weekdays weekdays={stats.insights.weekdays} />}
    </Card>
  )
}

function Weekdays({ weekdays }: { weekdays: Insights['weekdays'] }) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.chips}>
      {weekdays.map(({ day, visits, offers }) => (
        <View key={day} style={styles.weekday}>
          <Text variant="badge">{day.slice(0, 3).toUpperCase()}</Text>
          <Text variant="strong" color="accent">
            {visits}
          </Text>
          <Text variant="badge" color="textMuted">
            {countedOffers(offers)}
          </Text>
        </View>
      ))}
    </View>
  )
}

const createStyles = ({ colors, space, radius, isDark }: Theme) =>
  StyleSheet.create({
    card: { gap: space.medium },
    chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
    bars: { flexDirection: 'row', gap: 4 },
    month: { flex: 1, alignItems: 'center', gap: 4 },
    tiny: { fontSize: 9, lineHeight: 12 },
    track: {
      width: '100%',
      height: 90,
      justifyContent: 'flex-end',
      overflow: 'hidden',
      borderRadius: radius.small,
      backgroundColor: colors.fill,
    },
    bar: { borderRadius: radius.small, backgroundColor: '#ec4899' },
    veil: {
      position: 'absolute',
      inset: 0,
      alignItems: 'center',
      justifyContent: 'center',
      gap: space.small,
      backgroundColor: isDark ? 'rgba(28,28,30,0.8)' : 'rgba(255,255,255,0.8)',
    },
    weekday: {
      flexGrow: 1,
      alignItems: 'center',
      minWidth: 62,
      padding: space.small,
      borderRadius: radius.medium,
      backgroundColor: colors.fill,
    },
  })
