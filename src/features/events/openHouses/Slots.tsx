import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { useHasPassed } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'
import { Pill, Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

import { describeSlot, formatSlot, isSelectable, slotStateOf } from './slotState'

type SlotsProps = { event: OpenHouseEvent; selectedId: number | undefined; onSelect: (id: number) => void }

/** A plain list for windows, and for the host. Guests see visits grouped by day. */
export function Slots({ event, selectedId, onSelect }: SlotsProps) {
  const { t } = useI18n()
  const { slots, isHost, visitMode } = event
  const draw = (slot: OpenHouseSlot, isSmall = false) => (
    <Slot
      key={slot.id}
      slot={slot}
      event={event}
      isSmall={isSmall}
      isSelected={slot.id === selectedId}
      onSelect={onSelect}
    />
  )
  const isByDay = !isHost && visitMode !== 'FLEX'
  return (
    <View role="radiogroup" aria-label={t('openHouse.event.slotsSection')} style={styles.slots}>
      {isByDay
        ? groupByDay(slots).map(([day, visits]) => (
            <View key={day} style={styles.day}>
              <Text variant="label">{day}</Text>
              <View style={styles.visits}>{visits.map(slot => draw(slot, true))}</View>
            </View>
          ))
        : slots.map(slot => draw(slot))}
    </View>
  )
}

function groupByDay(slots: readonly OpenHouseSlot[]) {
  const days = new Map<string, OpenHouseSlot[]>()
  for (const slot of slots) {
    if (slot.endsAt <= Date.now()) continue
    const day = formatDate(slot.startsAt, 'shortDay') ?? ''
    days.set(day, [...(days.get(day) ?? []), slot])
  }
  return [...days]
}

type SlotProps = {
  slot: OpenHouseSlot
  event: OpenHouseEvent
  isSmall: boolean
  isSelected: boolean
  onSelect: (id: number) => void
}

function Slot({ slot, event, isSmall, isSelected, onSelect }: SlotProps) {
  const { t } = useI18n()
  const looks = useStyles(createStyles)
  const state = slotStateOf(slot, event, useHasPassed(slot.endsAt))
  const { reservedCount: reserved, capacity } = slot
  const isDeaf = !isSelectable(state, event)
  const note = event.isHost ? t('openHouse.event.slotOccupancy', { reserved, capacity }) : describeSlot(slot, state)
  // The occupancy alone doesn't tell the host whether the slot can still be booked.
  const isTaken = event.isHost && state === 'taken'
  const taken = t('openHouse.event.slotTaken')
  const time = isSmall ? formatDate(slot.startsAt, 'time') : formatSlot(slot, event)
  return (
    <Touchable
      role="radio"
      label={[formatSlot(slot, event), note, isTaken && taken].filter(Boolean).join(', ')}
      aria-checked={isSelected}
      disabled={isDeaf}
      pressedScale={0.98}
      onPress={withHaptic('selection', () => onSelect(slot.id))}
      style={[looks.slot, isSmall && looks.small, isSelected && looks.selected, isDeaf && looks.deaf]}
    >
      <View style={[styles.texts, isSmall && styles.small]}>
        <Text variant="strong">{time}</Text>
        <Text variant="caption" color={state === 'own' ? 'success' : undefined} align={isSmall ? 'center' : undefined}>
          {note}
        </Text>
      </View>
      {isTaken && <Pill title={taken} />}
    </Touchable>
  )
}

const styles = StyleSheet.create({
  slots: { gap: 10 },
  day: { gap: 8 },
  visits: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  texts: { flex: 1, gap: 2 },
  small: { alignItems: 'center' },
})

const createStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    slot: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.small,
      paddingHorizontal: space.large,
      paddingVertical: space.medium,
      borderRadius: radius.large,
      borderWidth: 1.5,
      borderColor: colors.border,
      backgroundColor: colors.surface,
    },
    small: { flexGrow: 1, flexBasis: '30%', maxWidth: '49%', paddingHorizontal: space.small },
    selected: { borderColor: colors.warning, backgroundColor: colors.warningSoft },
    deaf: { opacity: 0.5 },
  })
