import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { formatDealDate } from '@/domain/deals'
import { buildHours, buildNextDays } from '@/domain/visitTimes'
import { Card, DayChoice, Text, TimeChoice } from '@/ui'

import { type useAppointmentForm } from './useAppointmentForm'

const titles = ['pickDay', 'pickHour', 'confirm'] as const

type DatePickerProps = {
  form: Pick<ReturnType<typeof useAppointmentForm>, 'step' | 'day' | 'time' | 'chooseDay' | 'chooseTime'>
}

/** Three steps: the day, the time, a summary. */
export function DatePicker({ form: { step, day, time, chooseDay, chooseTime } }: DatePickerProps) {
  const { t } = useI18n()
  // Computed at each opening, because the app may stay open over midnight.
  const [days] = useState(() => buildNextDays(new Date()))
  return (
    <View style={styles.picker}>
      <View>
        <Text variant="heading">{t(`dealroom.appointment.steps.${titles[step - 1]!}`)}</Text>
        <Text variant="caption">{t('dealroom.appointment.steps.progress', { step })}</Text>
      </View>
      {step === 1 && (
        <DayChoice days={days} value={day} onChange={chooseDay} label={t('dealroom.appointment.dayLabel')} />
      )}
      {step === 2 && (
        <TimeChoice times={hours} value={time} onChange={chooseTime} label={t('dealroom.appointment.hourLabel')} />
      )}
      {step === 3 && (
        <Card>
          <Text variant="overline">{t('dealroom.appointment.selectedLabel')}</Text>
          <Text variant="title">
            {t('dealroom.appointment.selectedAt', { date: formatDealDate(day, 'day'), hour: time })}
          </Text>
        </Card>
      )}
    </View>
  )
}

const hours = buildHours()

const styles = StyleSheet.create({ picker: { gap: 12 } })
