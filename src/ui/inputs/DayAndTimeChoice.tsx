import { type DateForm, formatDate } from '@/core/dates'

import { type ChoiceProps, ChoiceTiles } from './ChoiceTiles'

export type DayChoiceProps = ChoiceProps<Date> & {
  /** Local midnights. */
  days: readonly Date[]
}

export function DayChoice({ days, value, onChange, ...rest }: DayChoiceProps) {
  return (
    <ChoiceTiles
      {...rest}
      columns={5}
      width={68}
      selected={days.findIndex(day => day.toDateString() === value?.toDateString())}
      onSelect={index => onChange(days[index]!)}
      tiles={days.map(day => {
        const textOf = (form: DateForm) => formatDate(day, form) ?? ''
        return {
          label: textOf('fullDay'),
          over: textOf('weekday').replace('.', ''),
          title: String(day.getDate()),
          under: textOf('dayAndMonth').replace(/[\d.]/g, '').trim(),
        }
      })}
    />
  )
}

export type TimeChoiceProps = ChoiceProps<string> & { /** Like "14:30". */ times: readonly string[] }

export function TimeChoice({ times, value, onChange, ...rest }: TimeChoiceProps) {
  return (
    <ChoiceTiles
      {...rest}
      columns={4}
      width={72}
      selected={times.findIndex(time => time === value)}
      onSelect={index => onChange(times[index]!)}
      tiles={times.map(title => ({ label: title, title }))}
    />
  )
}
