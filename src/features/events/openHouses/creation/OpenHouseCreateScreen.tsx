import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { plural, useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { createOpenHouseEvent } from '@/data/openHouses'
import { type VisitMode } from '@/domain/events'
import { MAX_OPEN_HOUSE_SLOTS } from '@/domain/limits'
import { buildNextDays } from '@/domain/visitTimes'
import { InfoGroup, showDialog, Text } from '@/ui'

import { EventForm, EventTexts } from '../../shared/EventForm'
import { useOwnListingChoice } from '../../shared/OwnListingChoice'
import { OPEN_HOUSE_FILL } from '../openHouseColor'
import { SlotBuilder } from './SlotBuilder'
import { countSlots, makeWindow, toSlots, withMode } from './timeWindows'
import { VisitModeRow } from './VisitModeRow'

const modes: readonly VisitMode[] = ['FLEX', 'SLOT_30', 'SLOT_60']

/** Announces an open house for one of the owner's listings. */
export function OpenHouseCreateScreen({ navigation }: RootScreenProps<'OpenHouseCreate'>) {
  const { t } = useI18n()
  const choice = useOwnListingChoice()
  const [words, setWords] = useState({ title: '', description: '' })
  const [visitMode, setVisitMode] = useState<VisitMode>('SLOT_60')
  const [days] = useState(() => buildNextDays(new Date(), 21))
  const [windows, setWindows] = useState(() => [makeWindow(days[0]!, visitMode)] as ReturnType<typeof withMode>)
  const count = countSlots(windows, visitMode)
  const { chosen } = choice

  const chooseMode = (mode: VisitMode) => {
    setVisitMode(mode)
    setWindows(withMode(windows, mode))
  }

  const { isBusy, run: publish } = useTask(async isCurrent => {
    if (!chosen) return
    const answer = await createOpenHouseEvent({ ...words, offerId: chosen.id, visitMode, slots: toSlots(windows) })
    if (!answer.ok) {
      const text = failureText(answer, t('openHouse.failures.create'))
      return void showDialog({ title: t('openHouse.create.title'), text })
    }
    await showDialog({ title: t('openHouse.create.successTitle'), text: t('openHouse.create.successBody') })
    // Replaces the form, so that the back button leads to the hub.
    if (isCurrent()) navigation.replace('OpenHouseEvent', { eventId: answer.value.id })
  })

  return (
    <EventForm
      title={t('openHouse.create.title')}
      listing={{
        choice,
        label: t('openHouse.create.stepOffer'),
        empty: t('openHouse.create.noOffers'),
        color: 'warning',
      }}
      publish={{
        title: t('openHouse.create.publish'),
        color: OPEN_HOUSE_FILL,
        isBusy,
        disabled: !chosen || count === 0 || count > MAX_OPEN_HOUSE_SLOTS,
        onPress: publish,
      }}
    >
      <EventTexts
        words={words}
        onChange={setWords}
        labels={{ title: t('openHouse.create.eventTitle'), description: t('openHouse.create.eventDescription') }}
      />
      <View role="radiogroup" aria-label={t('openHouse.create.visitModeSection')}>
        <InfoGroup title={t('openHouse.create.visitModeSection')}>
          {modes.map(mode => (
            <VisitModeRow key={mode} mode={mode} isChosen={mode === visitMode} onChoose={chooseMode} />
          ))}
        </InfoGroup>
      </View>
      <View style={styles.section}>
        <Text variant="heading">{t('openHouse.create.stepSlots')}</Text>
        <Text color={count > MAX_OPEN_HOUSE_SLOTS ? 'danger' : 'textMuted'}>
          {count > 0 ? t(plural(count, countTexts), { n: count }) : t('openHouse.create.slotRequired')}
        </Text>
        <SlotBuilder visitMode={visitMode} days={days} windows={windows} onChange={setWindows} />
      </View>
    </EventForm>
  )
}

const countTexts = {
  one: 'openHouse.create.slotsPreviewOne',
  few: 'openHouse.create.slotsPreviewFew',
  many: 'openHouse.create.slotsPreviewMany',
} as const

const styles = StyleSheet.create({ section: { gap: 10 } })
