import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { formatNumber } from '@/domain/polishNumber'
import { OFFER_YEAR_BUILT_MIN } from '@/domain/yearBuilt'
import { Text } from '@/ui'

import { PremiumScrubber, type PremiumScrubberProps } from '../../controls/PremiumScrubber'
import { TitledCard } from '../../controls/TitledCard'
import { PRICE_RANGES, useDealColor, useEdited, useEditor } from './editor'

const THIS_YEAR = new Date().getFullYear()

export type DimensionsProps = { onScrubStateChange: (isScrubbing: boolean) => void }

/** Sliders for price, area and year. */
export function Dimensions({ onScrubStateChange }: DimensionsProps) {
  const { t } = useI18n()
  const transactionType = useEdited(filters => filters.transactionType)
  return (
    <TitledCard title={t('radar.calibration.preciseDimensions')}>
      <Slider
        field="maxPrice"
        title={t('radar.calibration.maxPrice')}
        {...PRICE_RANGES[transactionType]}
        hapticStep={transactionType === 'RENT' ? 8 : 5}
        formatValue={value => `${formatNumber(value)} PLN`}
        onScrubStateChange={onScrubStateChange}
      />
      <Slider
        field="minArea"
        title={t('radar.calibration.minArea')}
        min={10}
        max={250}
        step={1}
        hapticStep={5}
        formatValue={value => `${Math.round(value)} m²`}
        onScrubStateChange={onScrubStateChange}
        bootDirection={-1}
      />
      <Slider
        field="minYear"
        title={t('radar.calibration.minYear')}
        min={OFFER_YEAR_BUILT_MIN}
        max={THIS_YEAR}
        step={1}
        hapticStep={5}
        formatValue={String}
        onScrubStateChange={onScrubStateChange}
      />
    </TitledCard>
  )
}

type SliderProps = Omit<PremiumScrubberProps, 'value' | 'onChange' | 'label' | 'activeColor'> & {
  field: 'maxPrice' | 'minArea' | 'minYear'
  title: string
}

function Slider({ field, title, ...props }: SliderProps) {
  const { change } = useEditor()
  const value = useEdited(filters => filters[field])
  return (
    <View style={styles.slider}>
      <Text variant="strong">{title}</Text>
      <PremiumScrubber
        {...props}
        label={title}
        activeColor={useDealColor()}
        value={value}
        onChange={next => change(() => ({ [field]: next }))}
      />
    </View>
  )
}

const styles = StyleSheet.create({ slider: { gap: 4 } })
