import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'
import { Chip, Text, TextField } from '@/ui'

import { EventScroll } from '../shared/EventScroll'
import { Guests } from './Guests'
import { OpenHouseFooter } from './OpenHouseFooter'
import { OpenHouseListing } from './OpenHouseListing'
import { Slots } from './Slots'
import { formatSlot, guestLimitOf, isSelectable, slotStateOf } from './slotState'

type OpenHouseContentProps = {
  event: OpenHouseEvent
  /** What a guest chose before the sign-in. */
  wanted?: { slotId: number; guestCount: number; note: string }
  onLeave: () => void
}

export function OpenHouseContent({ event, wanted, onLeave }: OpenHouseContentProps) {
  const { t } = useI18n()
  const { slots, isHost, visitMode } = event
  const [chosenId, choose] = useState(wanted?.slotId)
  const [wantedCount, setWantedCount] = useState(wanted?.guestCount ?? 1)
  const [note, setNote] = useState(wanted?.note ?? '')
  const [footHeight, setFootHeight] = useState(90)
  const isWindow = visitMode === 'FLEX'
  const isOneWindow = isWindow && slots.length === 1
  // The default is the booked slot, or the only window. It also replaces a chosen slot that another guest has taken.
  const selected =
    slots.find(slot => slot.id === chosenId && isSelectable(slotStateOf(slot, event, isPast(slot)), event)) ??
    slots.find(slot => slot.reservationId !== null && !isPast(slot)) ??
    (isOneWindow ? slots[0] : undefined)
  const limit = guestLimitOf(selected)
  const guestCount = Math.min(wantedCount, limit)
  const isOwn = selected !== undefined && selected.reservationId !== null
  return (
    <>
      <EventScroll gap={24} barHeight={footHeight}>
        <OpenHouseListing event={event} />
        {isHost && <Guests event={event} />}
        <View style={styles.section}>
          <Text variant="heading">
            {t(isHost || isWindow ? 'openHouse.event.slotsSection' : 'openHouse.event.pickHourSection')}
          </Text>
          {!isHost && !isWindow && <Text variant="caption">{t('openHouse.event.pickHourHint')}</Text>}
          {!isHost && isOneWindow && <Text variant="caption">{t('openHouse.event.flexWindowHint')}</Text>}
          <Slots event={event} selectedId={selected?.id} onSelect={choose} />
          {!isHost && selected && !isOwn && (
            <Text variant="label">{t('openHouse.event.selectedSlot', { time: formatSlot(selected, event) })}</Text>
          )}
        </View>
        {!isHost && !isOwn && (
          <View style={styles.section}>
            <Text variant="heading">{t('openHouse.event.guestCount')}</Text>
            <View style={styles.chips}>
              {Array.from({ length: limit }, (_, index) => index + 1).map(count => (
                <Chip
                  key={count}
                  title={String(count)}
                  color="warning"
                  isSelected={count === guestCount}
                  onPress={() => setWantedCount(count)}
                />
              ))}
            </View>
            <TextField placeholder={t('openHouse.event.note')} value={note} onChangeText={setNote} maxLength={500} />
          </View>
        )}
      </EventScroll>
      <OpenHouseFooter
        event={event}
        slot={selected}
        visit={{ guestCount, note }}
        onLeave={onLeave}
        onHeight={setFootHeight}
      />
    </>
  )
}

const isPast = ({ endsAt }: OpenHouseSlot) => endsAt <= Date.now()

const styles = StyleSheet.create({
  section: { gap: 10 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
