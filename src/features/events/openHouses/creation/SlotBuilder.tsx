import Plus from 'lucide-react-native/icons/plus'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { type VisitMode } from '@/domain/events'
import { Button, Chip, DayChoice, Text, TimeChoice } from '@/ui'

import { capacities, endHoursAfter, makeWindow, startHours, type TimeWindow, withStart } from './timeWindows'

type SlotBuilderProps = {
  visitMode: VisitMode
  /** Local midnights from tomorrow on. */
  days: readonly Date[]
  /** Never empty. */
  windows: readonly TimeWindow[]
  onChange: (windows: readonly TimeWindow[]) => void
}

/** The time windows of an open house; one of them is being edited. */
export function SlotBuilder({ visitMode, days, windows, onChange }: SlotBuilderProps) {
  const { t } = useI18n()
  const [editedId, edit] = useState<number | null>(null)
  const edited = windows.find(({ id }) => id === editedId) ?? windows[0]!
  const { date, startHour, endHour, capacity } = edited
  const change = (next: TimeWindow) => onChange(windows.map(window => (window === edited ? next : window)))
  const add = () => {
    const added = makeWindow(days[0]!, visitMode)
    onChange([...windows, added])
    edit(added.id)
  }
  const capacityTitle = t(visitMode === 'FLEX' ? 'openHouse.create.slotCapacityFlex' : 'openHouse.create.slotCapacity')
  return (
    <View style={styles.builder}>
      <View style={styles.chips}>
        {windows.map(window => (
          <Chip
            key={window.id}
            title={`${formatDate(window.date, 'dayAndMonth')}, ${window.startHour}–${window.endHour}`}
            color="warning"
            isSelected={window === edited}
            onPress={() => edit(window.id)}
          />
        ))}
        <Chip title={t('openHouse.create.addSlot')} icon={Plus} onPress={add} />
      </View>
      {/* The key makes the rows scroll to the day and hours of another window. */}
      <View key={edited.id} style={styles.builder}>
        <DayChoice
          days={days}
          value={date}
          onChange={day => change({ ...edited, date: day })}
          label={t('openHouse.create.stepSlots')}
          layout="row"
          color="warning"
        />
        <Text variant="label">{t('openHouse.create.slotStart')}</Text>
        <TimeChoice
          times={startHours}
          value={startHour}
          onChange={hour => change(withStart(edited, hour))}
          label={t('openHouse.create.slotStart')}
          layout="row"
          color="warning"
        />
        <Text variant="label">{t('openHouse.create.slotEnd')}</Text>
        <TimeChoice
          times={endHoursAfter(startHour)}
          value={endHour}
          onChange={hour => change({ ...edited, endHour: hour })}
          label={t('openHouse.create.slotEnd')}
          layout="row"
          color="warning"
        />
      </View>
      <Text variant="label">{capacityTitle}</Text>
      <View aria-label={capacityTitle} style={styles.chips}>
        {capacities[visitMode].map(count => (
          <Chip
            key={count}
            title={String(count)}
            color="warning"
            isSelected={count === capacity}
            onPress={() => change({ ...edited, capacity: count })}
          />
        ))}
      </View>
      {windows.length > 1 && (
        <Button
          title={t('openHouse.create.removeSlot')}
          kind="plain"
          size="small"
          color="danger"
          onPress={() => onChange(windows.filter(window => window !== edited))}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  builder: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
