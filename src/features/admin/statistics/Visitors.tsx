import { memo } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { formatPolishNumber } from '@/domain/polishNumber'
import { Card, Pill, Text } from '@/ui'

import { type CountryShare, type Visitor } from './readStats'

export function VisitorsHead({ countries }: { countries: readonly CountryShare[] }) {
  return (
    <>
      {countries.length > 0 && (
        <Card style={styles.card}>
          <Text variant="heading">Rozkład krajów</Text>
          <View style={styles.chips}>
            {countries.map(({ code, flag, name, pageViews, percent }) => (
              <Pill
                key={code}
                size="large"
                left={<Text>{flag}</Text>}
                title={`${name} ${formatPolishNumber(pageViews)} · ${percent}%`}
              />
            ))}
          </View>
        </Card>
      )}
      <View>
        <Text variant="heading" role="heading">
          Top 50 odwiedzających
        </Text>
        <Text variant="caption">Czas w strefie Europe/Warsaw</Text>
      </View>
    </>
  )
}

export const VisitorRow = memo(function VisitorRow({ visitor }: { visitor: Visitor }) {
  const { ip, flag, place, lastVisit, count, mapViews } = visitor
  return (
    <Card style={styles.visitor}>
      <Text style={styles.flag}>{flag}</Text>
      <View style={styles.grow}>
        <Text variant="label" numberOfLines={1} style={styles.address}>
          {ip || '—'}
        </Text>
        <Text variant="caption" numberOfLines={1}>
          {place}
        </Text>
        <Text variant="caption">{lastVisit}</Text>
      </View>
      <View style={styles.counts}>
        <Text variant="strong">{formatPolishNumber(count)}</Text>
        <Text variant="caption" color="accent">{`${formatPolishNumber(mapViews)} mapa`}</Text>
      </View>
    </Card>
  )
})

const styles = StyleSheet.create({
  card: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  visitor: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, marginBottom: 8 },
  flag: { fontSize: 22, lineHeight: 28 },
  grow: { flex: 1 },
  address: { fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }) },
  counts: { alignItems: 'flex-end' },
})
