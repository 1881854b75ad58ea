import { StyleSheet, View } from 'react-native'

import { type TextKey, useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type CurrencyCode, formatCurrencySuffix, switchCurrency } from '@/domain/money'
import { type AdvancedFilters } from '@/domain/search'
import { CurrencySegmentControl } from '@/listing-ui/price'
import { AmountField, Chip, SideBySide, Text } from '@/ui'

import { useHomeStore } from '../state/homeStore'
import { useDraft, useDraftColor, useSearchCounts } from './useDraft'

const kinds = [
  { value: 'ALL', title: 'radar.home.propertyAll', counted: null },
  { value: 'FLAT', title: 'radar.home.propertyFlat', counted: 'FLAT' },
  { value: 'HOUSE', title: 'radar.home.propertyHouse', counted: 'HOUSE' },
  { value: 'PLOT', title: 'radar.home.propertyPlot', counted: 'PLOT' },
  { value: 'COMMERCIAL', title: 'radar.home.propertyPremises', counted: 'PREMISES' },
] as const satisfies readonly { value: AdvancedFilters['propertyType']; title: TextKey; counted: string | null }[]

const minRooms = [null, 1, 2, 3, 4, 5]

/** Kind, price and size. */
export function FigureSection() {
  const { t } = useI18n()
  const color = useDraftColor()
  const kind = useDraft(draft => draft.propertyType)
  const rooms = useDraft(draft => draft.minRooms)
  const counts = useSearchCounts()
  const { changeDraft } = useHomeStore()
  return (
    <>
      <Text variant="overline">{t('radar.advancedSearch.propertyTypeSection')}</Text>
      <View style={styles.chips}>
        {kinds.map(({ value, title, counted }) => (
          <Chip
            key={value}
            title={`${t(title)} (${counted ? (counts.kinds.get(counted) ?? 0) : counts.ofAnyKind})`}
            color={color}
            isSelected={kind === value}
            onPress={() => changeDraft({ propertyType: value })}
          />
        ))}
      </View>
      <PriceFields />
      <Bounds title={t('radar.advancedSearch.areaSection')} min="minArea" max="maxArea" />
      {(kind === 'HOUSE' || kind === 'ALL') && (
        <Bounds title={t('radar.advancedSearch.plotAreaSection')} min="minPlotArea" max="maxPlotArea" />
      )}
      <Text variant="overline">{t('radar.advancedSearch.roomsSection')}</Text>
      <View style={styles.chips}>
        {minRooms.map(count => (
          <Chip
            key={count}
            title={count === null ? t('radar.advancedSearch.roomsAny') : `${count}+`}
            color={color}
            isSelected={rooms === count}
            onPress={() => changeDraft({ minRooms: count })}
          />
        ))}
      </View>
    </>
  )
}

function PriceFields() {
  const { t } = useI18n()
  const { rate } = useMoneyContext()
  const currency = useDraft(draft => draft.priceCurrency)
  const minPrice = useDraft(draft => draft.minPrice)
  const maxPrice = useDraft(draft => draft.maxPrice)
  const { changeDraft } = useHomeStore()
  const changeCurrency = (next: CurrencyCode) => {
    const convert = (bound: number | null) => bound && switchCurrency(bound, currency, next, rate)
    changeDraft({ priceCurrency: next, minPrice: convert(minPrice), maxPrice: convert(maxPrice) })
  }
  return (
    <Bounds
      title={t('radar.advancedSearch.priceSection', { currency: formatCurrencySuffix(currency) })}
      min="minPrice"
      max="maxPrice"
      from={t('radar.advancedSearch.priceFrom', { currency })}
      to={t('radar.advancedSearch.priceTo', { currency })}
    >
      <CurrencySegmentControl value={currency} onChange={changeCurrency} />
      <Text variant="caption">{t('radar.advancedSearch.priceHint')}</Text>
    </Bounds>
  )
}

type Bound = 'minPrice' | 'maxPrice' | 'minArea' | 'maxArea' | 'minPlotArea' | 'maxPlotArea'

type BoundsProps = {
  title: string
  min: Bound
  max: Bound
  from?: string
  to?: string
  children?: React.ReactNode
}

/** Fields for minimum and maximum, side by side. */
function Bounds({ title, min, max, from, to, children }: BoundsProps) {
  const { t } = useI18n()
  return (
    <>
      <Text variant="overline">{title}</Text>
      {children}
      <SideBySide>
        <BoundField bound={min} title={title} placeholder={from ?? t('radar.advancedSearch.from')} />
        <BoundField bound={max} title={title} placeholder={to ?? t('radar.advancedSearch.to')} />
      </SideBySide>
    </>
  )
}

function BoundField({ bound, title, placeholder }: { bound: Bound; title: string; placeholder: string }) {
  const value = useDraft(draft => draft[bound])
  const { changeDraft } = useHomeStore()
  return (
    <AmountField
      aria-label={`${title}: ${placeholder}`}
      placeholder={placeholder}
      isGrouped
      value={value === null ? '' : String(value)}
      onChange={digits => changeDraft({ [bound]: digits === '' ? null : Number(digits) })}
    />
  )
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } })
