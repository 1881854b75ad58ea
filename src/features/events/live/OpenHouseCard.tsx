import { memo } from 'react'

import { useI18n } from '@/core/i18n'
import { type OpenHouseTickerItem } from '@/domain/events'
import { ListingRow } from '@/listing-ui'

import {
  formatOpenHouseLiveDateShort,
  formatOpenHouseLiveDetail,
  formatOpenHouseLiveLocation,
  formatSpotsLeft,
} from '../shared/formatters'
import { ScrollingNewsLine } from '../shared/ScrollingNewsLine'
import { CountdownStrip } from './CountdownStrip'

type OpenHouseCardProps = {
  item: OpenHouseTickerItem
  /** Distance from the user. */
  distance: string | null
  /** The user has a reservation. */
  isReserved: boolean
  onOpen: (eventId: number) => void
}

export const OpenHouseCard = memo(function OpenHouseCard({ item, distance, isReserved, onOpen }: OpenHouseCardProps) {
  // Re-renders the memoized card when the language changes.
  useI18n()
  const { eventId, title, photo, startsAt, spotsLeft } = item
  const facts = [formatOpenHouseLiveLocation(item), formatOpenHouseLiveDateShort(startsAt), distance]
  return (
    <ListingRow
      id={eventId}
      title={title}
      photo={photo}
      place={facts.filter(Boolean).join(' · ')}
      highlight={formatSpotsLeft(spotsLeft)}
      isFramed={isReserved}
      onPress={onOpen}
      top={<CountdownStrip target={startsAt} color="accent" />}
    >
      <ScrollingNewsLine text={formatOpenHouseLiveDetail(item)} height={22} pxPerSec={40} />
    </ListingRow>
  )
})
