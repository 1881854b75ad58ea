import ArrowDown from 'lucide-react-native/icons/arrow-down'
import ArrowUp from 'lucide-react-native/icons/arrow-up'
import Building2 from 'lucide-react-native/icons/building-2'
import ChevronDown from 'lucide-react-native/icons/chevron-down'
import ChevronUp from 'lucide-react-native/icons/chevron-up'
import CircleX from 'lucide-react-native/icons/circle-x'
import Clock from 'lucide-react-native/icons/clock'
import Flag from 'lucide-react-native/icons/flag'
import Globe from 'lucide-react-native/icons/globe'
import House from 'lucide-react-native/icons/house'
import LayoutGrid from 'lucide-react-native/icons/layout-grid'
import LocateFixed from 'lucide-react-native/icons/locate-fixed'
import Map from 'lucide-react-native/icons/map'
import Navigation from 'lucide-react-native/icons/navigation'
import Plane from 'lucide-react-native/icons/plane'
import Scaling from 'lucide-react-native/icons/scaling'
import Store from 'lucide-react-native/icons/store'
import { memo, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated, { FadeInUp } from 'react-native-reanimated'

import { pluralOffers, type TextKey, useI18n } from '@/core/i18n'
import { type AnyColor, Button, Chip, Icon, type IconGlyph, Text, withHaptic } from '@/ui'

import { AdvancedFilterSegment } from '../search/AdvancedFilterSegment'
import { useHome, useHomeStore } from '../state/homeStore'
import { chooseSort } from './chooseSort'
import { type GalleryChoice, type GallerySort, isWholeGallery, WHOLE_GALLERY } from './galleryChoice'

type Option<Value> = { value: Value; title: TextKey; icon: IconGlyph; color?: AnyColor }

export const INDIGO = '#6366F1'

const countries: readonly Option<GalleryChoice['country']>[] = [
  { value: 'ALL', title: 'radar.home.galleryFilterAll', icon: Globe },
  { value: 'PL', title: 'radar.home.galleryFilterPoland', icon: Flag, color: 'accent' },
  { value: 'ABROAD', title: 'radar.home.galleryFilterAbroad', icon: Plane, color: 'warning' },
]

const properties: readonly Option<GalleryChoice['property']>[] = [
  { value: 'ALL', title: 'radar.home.propertyAll', icon: LayoutGrid },
  { value: 'FLAT', title: 'radar.home.propertyFlat', icon: Building2 },
  { value: 'HOUSE', title: 'radar.home.propertyHouse', icon: House },
  { value: 'PLOT', title: 'radar.home.propertyPlot', icon: Map },
  { value: 'PREMISES', title: 'radar.home.propertyPremises', icon: Store },
]

const sorts: readonly Option<GalleryChoice['sort']>[] = [
  { value: 'NEAREST', title: 'radar.home.gallerySortNearest', icon: Navigation, color: 'accent' },
  { value: 'NEWEST', title: 'radar.home.gallerySortNewest', icon: Clock },
  { value: 'PRICE_ASC', title: 'radar.home.gallerySortPriceAsc', icon: ArrowUp },
  { value: 'PRICE_DESC', title: 'radar.home.gallerySortPriceDesc', icon: ArrowDown },
  { value: 'AREA_DESC', title: 'radar.home.gallerySortArea', icon: Scaling },
]

const inks = { ALL: INDIGO, RENT: 'info', SELL: 'accent' }

/** The number of listings, null while unknown, with filters and order. */
export const GalleryHeader = memo(function GalleryHeader({ count }: { count: number | null }) {
  const { t } = useI18n()
  const choice = useHome(state => state.gallery)
  const hasPosition = useHome(state => state.position !== null)
  const store = useHomeStore()
  const { changeGallery } = store
  const [isExpanded, setIsExpanded] = useState(false)
  /** Finding the user's position may take a while. */
  const [isLocating, setIsLocating] = useState(false)
  const sort = async (next: GallerySort) => {
    setIsLocating(next === 'NEAREST' && !hasPosition)
    await chooseSort(store, next)
    setIsLocating(false)
  }
  return (
    <View style={styles.header}>
      <View style={[styles.line, styles.top]}>
        <Text variant="caption" style={styles.results}>
          {count !== null && t('radar.home.galleryResults', { count, offers: pluralOffers(count) })}
        </Text>
        <View style={styles.line}>
          {!isWholeGallery(choice) && (
            <Button
              title={t('radar.home.galleryClearFilters')}
              icon={CircleX}
              kind="plain"
              size="small"
              color="danger"
              onPress={withHaptic('selection', () => changeGallery(WHOLE_GALLERY))}
            />
          )}
          <Button
            title={t(isExpanded ? 'radar.home.galleryCollapseFilters' : 'radar.home.galleryExpandFilters')}
            icon={isExpanded ? ChevronUp : ChevronDown}
            kind="plain"
            size="small"
            color={INDIGO}
            onPress={withHaptic('selection', () => setIsExpanded(!isExpanded))}
          />
        </View>
      </View>
      <AdvancedFilterSegment
        options={[
          { value: 'ALL', title: t('radar.home.galleryFilterAll') },
          { value: 'RENT', title: t('radar.home.galleryFilterRent') },
          { value: 'SELL', title: t('radar.home.galleryFilterBuy') },
        ]}
        value={choice.transaction}
        ink={inks[choice.transaction]}
        onChange={transaction => changeGallery({ transaction })}
      />
      {isExpanded && (
        <Animated.View entering={FadeInUp.duration(240)} style={styles.more}>
          <Chips options={countries} value={choice.country} onChoose={country => changeGallery({ country })} />
          <Chips options={properties} value={choice.property} onChoose={property => changeGallery({ property })} />
        </Animated.View>
      )}
      <Chips
        options={sorts}
        value={choice.sort}
        busy={isLocating ? 'NEAREST' : undefined}
        onChoose={next => void sort(next)}
      />
      {hasPosition && (
        <View style={styles.line}>
          <Icon icon={LocateFixed} size={14} color="accent" />
          <Text variant="caption" color="accent">
            {t('radar.home.galleryDistanceHint')}
          </Text>
        </View>
      )}
    </View>
  )
})

type ChipsProps<Value> = {
  options: readonly Option<Value>[]
  value: Value
  /** The chosen option that isn't applied yet. */
  busy?: Value
  onChoose: (value: Value) => void
}

function Chips<Value extends string>({ options, value, busy, onChoose }: ChipsProps<Value>) {
  const { t } = useI18n()
  return (
    <ScrollView
      horizontal
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      style={styles.bleed}
      contentContainerStyle={styles.row}
    >
      {options.map(({ value: each, title, icon, color = INDIGO }) => (
        <Chip
          key={each}
          title={t(title)}
          icon={icon}
          color={color}
          isSelected={each === value}
          disabled={each === busy}
          onPress={withHaptic('selection', () => onChoose(each))}
        />
      ))}
    </ScrollView>
  )
}

export const GALLERY_EDGE = 16

const styles = StyleSheet.create({
  header: { gap: 12, paddingBottom: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // The buttons wrap to a line below the count if there is too little room.
  top: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  results: { flexGrow: 1, flexShrink: 1, flexBasis: 120 },
  more: { gap: 12 },
  // Lets the rows scroll to the edges of the screen.
  bleed: { marginHorizontal: -GALLERY_EDGE },
  row: { gap: 8, paddingHorizontal: GALLERY_EDGE },
})
