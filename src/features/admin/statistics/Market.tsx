import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { memo, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { formatPolishNumber } from '@/domain/polishNumber'
import { Button, Card, Icon, Text, withHaptic } from '@/ui'

import { ChipChoice } from '../shared/ChipChoice'
import { countedOffers, wordFor } from '../shared/formatCount'
import { ShareBar } from '../shared/ShareBar'
import { Donut } from './Donut'
import {
  countTypes,
  type MarketBucket,
  type MarketOffer,
  type MarketPlace,
  type MarketType,
  marketTypes,
  viewMarket,
} from './marketView'

const colors = ['#10b981', '#3b82f6', '#8b5cf6', '#f59e0b', '#ec4899', '#06b6d4', '#84cc16', '#f97316']

const averageText = (average: number) => (average ? formatPolishNumber(average) : '—')

/** Asking prices by country, city and district. */
export function useMarketPrices(offers: readonly MarketOffer[]) {
  const [type, setType] = useState<MarketType>('FLAT')
  const [place, setPlace] = useState<MarketPlace>({})
  const view = useMemo(() => viewMarket(offers, type, place), [offers, type, place])
  const counts = useMemo(() => countTypes(offers), [offers])
  const { countryCode, countryName, city } = place
  return {
    type,
    place,
    view,
    counts,
    chooseType: (next: MarketType) => {
      setType(next)
      setPlace({})
    },
    enter: withHaptic('light', ({ key, title }: MarketBucket) =>
      setPlace(countryCode === undefined ? { countryCode: key, countryName: title } : { ...place, city: key }),
    ),
    leave: withHaptic('selection', () => setPlace(city === undefined ? {} : { countryCode, countryName })),
  }
}

export type Market = ReturnType<typeof useMarketPrices>

export function MarketHead({ market }: { market: Market }) {
  const { type, place, view, counts, chooseType, leave } = market
  const { countryCode, countryName, city } = place
  const dearest = view.buckets.slice(0, colors.length)
  const partsOf = (measure: 'count' | 'average') =>
    dearest.map((bucket, index) => ({ value: bucket[measure], color: colors[index]! }))
  const title = city ? `Dzielnice · ${city}` : countryCode ? `Miasta · ${countryName || countryCode}` : 'Kraje'
  return (
    <>
      <Card style={styles.card}>
        <View style={styles.row}>
          <View style={styles.grow}>
            <Text variant="overline">Analiza rynku</Text>
            <Text variant="heading">
              {[marketTypes.find(({ id }) => id === type)?.title, countryName, city].filter(Boolean).join(' · ')}
            </Text>
          </View>
          <View style={styles.right}>
            <Text variant="caption">Średnia</Text>
            <Text variant="price">{averageText(view.average)}</Text>
            <Text variant="caption">PLN/m²</Text>
            <Text variant="caption">{countedOffers(view.count)}</Text>
          </View>
        </View>
        {countryCode !== undefined && (
          <Button title="Wróć poziom wyżej" kind="soft" size="small" icon={ChevronLeft} onPress={leave} />
        )}
        <ChipChoice
          options={marketTypes.map(({ id, title }) => ({
            value: id,
            title: `${title} ${formatPolishNumber(counts[id])}`,
          }))}
          value={type}
          onChange={chooseType}
        />
        <View style={styles.donuts}>
          <Donut
            title="Udział ofert"
            parts={partsOf('count')}
            label={wordFor(view.count, 'Oferta', 'Oferty', 'Ofert')}
            value={formatPolishNumber(view.count)}
          />
          <Donut title="Średnia PLN/m²" parts={partsOf('average')} label="Średnia" value={averageText(view.average)} />
        </View>
      </Card>
      <View>
        <Text variant="heading" role="heading">
          {title}
        </Text>
        <Text variant="caption">{city ? 'Poziom dzielnic' : 'Dotknij wiersz, aby zejść poziom niżej'}</Text>
        {view.buckets.length === 0 && (
          <Text variant="caption" align="center" style={styles.empty}>
            Brak danych dla wybranego filtru.
          </Text>
        )}
      </View>
    </>
  )
}

type MarketRowProps = {
  bucket: MarketBucket
  rank: number
  /** Average price of the most expensive row. */
  most: number
  /** Opens the next level; undefined for districts. */
  onEnter?: (bucket: MarketBucket) => void
}

const LOWEST_SHARE = 4

export const MarketRow = memo(function MarketRow({ bucket, rank, most, onEnter }: MarketRowProps) {
  const { title, average, count, share } = bucket
  return (
    <Card onPress={onEnter && (() => onEnter(bucket))} style={styles.bucket}>
      <View style={styles.row}>
        <View style={styles.grow}>
          <Text variant="strong" numberOfLines={1}>{`${rank}. ${title}`}</Text>
          <Text variant="caption">{`${countedOffers(count)} · udział ${share}%`}</Text>
        </View>
        <View style={styles.right}>
          <Text variant="strong">{averageText(average)}</Text>
          <Text variant="caption">PLN/m²</Text>
        </View>
        {onEnter && <Icon icon={ChevronRight} size={18} color="textFaint" />}
      </View>
      <ShareBar percent={Math.max(LOWEST_SHARE, (average / most) * 100)} color="accent" isStill />
    </Card>
  )
})

const styles = StyleSheet.create({
  card: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
  right: { alignItems: 'flex-end' },
  donuts: { flexDirection: 'row', justifyContent: 'space-around' },
  empty: { paddingVertical: 24 },
  bucket: { gap: 10, padding: 12, marginBottom: 8 },
})
