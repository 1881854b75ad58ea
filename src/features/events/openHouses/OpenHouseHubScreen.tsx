import DoorOpen from 'lucide-react-native/icons/door-open'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { useHostedOpenHouses, useOpenHouseReservations, usePublishedOpenHouses } from '@/data/openHouses'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'
import { ListingRow } from '@/listing-ui'
import { Pill } from '@/ui'

import { EventHub, HUB_MS } from '../shared/EventHub'
import { formatOpenHouseLiveDateShort, formatPlace, formatSpotsLeft } from '../shared/formatters'

type Tab = 'discover' | 'host' | 'reservations'

/** Open houses to go to, the user's own, and the booked ones. */
export function OpenHouseHubScreen({ navigation }: RootScreenProps<'OpenHouseHub'>) {
  const { t } = useI18n()
  const [tab, setTab] = useState<Tab>('discover')
  const list = useTabList(tab)
  return (
    <EventHub
      title={t('openHouse.hub.title')}
      subtitle={t('openHouse.hub.subtitle')}
      icon={DoorOpen}
      color="warning"
      tabs={[
        { value: 'discover', title: t('openHouse.hub.tabDiscover'), empty: t('openHouse.hub.emptyDiscover') },
        { value: 'host', title: t('openHouse.hub.tabHost'), empty: t('openHouse.hub.emptyHost') },
        {
          value: 'reservations',
          title: t('openHouse.hub.tabReservations'),
          empty: t('openHouse.hub.emptyReservations'),
        },
      ]}
      tab={tab}
      onTabChange={setTab}
      createTitle={t('openHouse.hub.createCta')}
      onCreate={() => navigation.navigate('OpenHouseCreate')}
      {...list}
      keyOf={({ key }) => key}
      renderItem={({ item: { event, visit } }) => (
        <View style={styles.row}>
          <OpenHouseRow
            event={event}
            visit={visit}
            onPress={eventId => navigation.navigate('OpenHouseEvent', { eventId })}
          />
        </View>
      )}
    />
  )
}

/** Only the open tab polls the service. */
function useTabList(tab: Tab) {
  const timing = (own: Tab) => ({ enabled: tab === own, refetchInterval: HUB_MS })
  const published = usePublishedOpenHouses(timing('discover'))
  const hosted = useHostedOpenHouses(timing('host'))
  const reservations = useOpenHouseReservations(timing('reservations'))
  if (tab === 'reservations') {
    const { data, error, refetch } = reservations
    const rows = data?.map(({ id, event }) => {
      const visit = event.slots.find(({ reservationId }) => reservationId === id)
      return { key: String(id), event, visit }
    })
    return { rows, failure: error, onRefresh: refetch }
  }
  const { data, error, refetch } = tab === 'host' ? hosted : published
  const rows = data?.map(event => ({ key: String(event.id), event, visit: undefined }))
  return { rows, failure: error, onRefresh: refetch }
}

type OpenHouseRowProps = {
  event: OpenHouseEvent
  /** The booked slot, only in the list of reservations. */
  visit: OpenHouseSlot | undefined
  onPress: (id: number) => void
}

function OpenHouseRow({ event, visit, onPress }: OpenHouseRowProps) {
  const { t } = useI18n()
  const { id, title, listing, nextSlotStartsAt, spotsLeft, isPublished } = event
  const date = formatOpenHouseLiveDateShort(visit?.startsAt ?? nextSlotStartsAt)
  return (
    <ListingRow
      id={id}
      title={title}
      photo={listing.photo}
      place={formatPlace(listing)}
      highlight={t(visit ? 'openHouse.hub.ownSlot' : 'openHouse.hub.nextSlot', { date })}
      note={isPublished ? formatSpotsLeft(spotsLeft) : undefined}
      state={!isPublished && <Pill title={t('openHouse.hub.calledOff')} color="danger" />}
      color="warning"
      onPress={onPress}
    />
  )
}

const styles = StyleSheet.create({ row: { paddingBottom: 10 } })
