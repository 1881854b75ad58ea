import { type TextKey, useI18n } from '@/core/i18n'
import { type IconGlyph, InfoRow, Switch, withHaptic } from '@/ui'

import { type RadarFilters } from '../../matching/filters'
import { useEdited, useEditor } from './editor'

type Flag = { [Field in keyof RadarFilters]: RadarFilters[Field] extends boolean ? Field : never }[keyof RadarFilters]

type SwitchRowProps = { field: Flag; title: TextKey; text?: TextKey; icon: IconGlyph; color: string }

/** Switch for a boolean field of the calibration. */
export function SwitchRow({ field, title, text, icon, color }: SwitchRowProps) {
  const { t } = useI18n()
  const { change } = useEditor()
  const value = useEdited(filters => filters[field])
  const toggle = withHaptic('light', (next: boolean) => change(() => ({ [field]: next })))
  return (
    <InfoRow
      icon={icon}
      color={color}
      title={t(title)}
      subtitle={text && t(text)}
      right={<Switch label={t(title)} value={value} onChange={toggle} color={color} />}
    />
  )
}
