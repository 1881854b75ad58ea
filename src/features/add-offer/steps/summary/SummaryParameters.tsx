import SignpostBig from 'lucide-react-native/icons/signpost-big'
import Wallet from 'lucide-react-native/icons/wallet'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { type Translate, useI18n } from '@/core/i18n'
import { formatOfferConditionLabel } from '@/domain/listing'
import { readLooseNumber } from '@/domain/numberReaders'
import { formatPolishNumber } from '@/domain/polishNumber'
import {
  amenityFacts,
  amenityIcons,
  conditionIcon,
  figureIcons,
  formatFloorSummary,
  heatingOptions,
  propertyTypeIcon,
} from '@/listing-ui'
import { Card, type IconGlyph, Pill, StatGrid, StatTile, Text } from '@/ui'

import { type OfferDraft } from '../../draft/draft'
import { floorOf } from '../../draft/parameters'
import { useOfferStore } from '../../draft/store'

const typeTitles = {
  '': 'addOffer.step6.propertyType.fallback',
  FLAT: 'addOffer.step6.propertyType.flat',
  HOUSE: 'addOffer.step6.propertyType.house',
  PLOT: 'addOffer.step6.propertyType.plot',
  PREMISES: 'addOffer.step6.propertyType.premises',
} as const

/** In points. Wider windows have room for two tiles in a row. */
const NARROW = 390

export function SummaryParameters() {
  const { t } = useI18n()
  const { width } = useWindowDimensions()
  const draft = useOfferStore(state => state.draft)
  const yesNo = (isThere: boolean) => t(isThere ? 'addOffer.step6.mediaYes' : 'addOffer.step6.mediaNo')
  return (
    <Card style={styles.card}>
      <Text variant="heading">{t('addOffer.step6.sections.parameters')}</Text>
      <StatGrid columns={width > NARROW ? 2 : 1}>
        {figuresOf(draft, t)
          .filter(([, value]) => value !== '')
          .map(([name, value, icon]) => (
            <StatTile key={name} label={t(`addOffer.step6.badges.${name}`)} value={value} icon={icon} />
          ))}
      </StatGrid>
      <Text variant="heading">{t('addOffer.step6.sections.media')}</Text>
      <Text variant="caption">
        {t('addOffer.step6.mediaSummary', {
          photos: draft.images.length,
          floorPlan: yesNo(draft.floorPlan !== null),
          video: yesNo(false),
        })}
      </Text>
    </Card>
  )
}

type Badge =
  'type' | 'area' | 'rooms' | 'floor' | 'yearBuilt' | 'adminFee' | 'heating' | 'furnished' | 'plot' | 'condition'

/** Facts with an empty value get no tile. */
function figuresOf(draft: OfferDraft, t: Translate): [name: Badge, value: string, icon: IconGlyph][] {
  const { propertyType, area, plotArea, rooms, condition } = draft
  const isPlot = propertyType === 'PLOT'
  const fee = readLooseNumber(draft.adminFee)
  const heating = heatingOptions.wizard.find(({ value }) => value === draft.heating) ?? heatingOptions.wizard[0]!
  const squareMetres = (size: string) => size && `${size} m²`
  return [
    ['type', t(typeTitles[propertyType]), propertyTypeIcon(propertyType)],
    [isPlot ? 'plot' : 'area', squareMetres(area), isPlot ? propertyTypeIcon('PLOT') : figureIcons.area],
    ['rooms', rooms && t('addOffer.step6.badges.roomsValue', { count: rooms }), figureIcons.rooms],
    ['floor', formatFloorSummary(floorOf(draft), t), figureIcons.floor],
    ['yearBuilt', draft.yearBuilt, figureIcons.yearBuilt],
    ['adminFee', fee > 0 ? `${formatPolishNumber(fee)} PLN` : '', Wallet],
    ['heating', t(heating.title), figureIcons.heating],
    ['furnished', t(draft.isFurnished ? 'addOffer.common.yes' : 'addOffer.common.no'), amenityIcons.isFurnished],
    ['plot', propertyType === 'HOUSE' ? squareMetres(plotArea) : '', SignpostBig],
    ['condition', formatOfferConditionLabel(condition, t, { empty: '' }), conditionIcon(condition)],
  ]
}

export function SummaryAmenities() {
  const { t } = useI18n()
  const draft = useOfferStore(state => state.draft)
  const present = amenityFacts.summary.filter(({ name }) => draft[name])
  if (present.length === 0) return null
  return (
    <Card style={styles.card}>
      <Text variant="heading">{t('addOffer.step6.sections.amenities')}</Text>
      <View style={styles.pills}>
        {present.map(({ name, title, icon }) => (
          <Pill key={name} title={t(title)} icon={icon} color="accent" size="large" />
        ))}
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
