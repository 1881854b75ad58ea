import { plural, useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { figureIcons, formatFloorStat } from '@/listing-ui'
import { StatGrid, StatTile } from '@/ui'

/** In m²; 0 if unknown. */
export const areaText = (area: number): string => `${area || '-'} m²`

/** The four figures that people look for first. */
export function FactsGrid({ details }: { details: ListingDetails }) {
  const { t } = useI18n()
  const { area, rooms, roomsText, floor, yearBuilt } = details
  const count = rooms > 0 ? roomsText : '-'
  return (
    <StatGrid>
      <StatTile icon={figureIcons.rooms} value={t(plural(rooms, roomTexts), { count })} />
      <StatTile icon={figureIcons.area} value={areaText(area)} />
      <StatTile icon={figureIcons.floor} value={t('offer.detail.stats.floor', { floor: formatFloorStat(floor, t) })} />
      <StatTile icon={figureIcons.yearBuilt} value={t('offer.detail.stats.year', { year: yearBuilt || '-' })} />
    </StatGrid>
  )
}

const roomTexts = {
  one: 'offer.detail.stats.roomsOne',
  few: 'offer.detail.stats.roomsFew',
  many: 'offer.detail.stats.roomsMany',
} as const
