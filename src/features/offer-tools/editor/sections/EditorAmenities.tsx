import { useMemo } from 'react'

import { useI18n } from '@/core/i18n'
import { amenityFacts, heatingOptions } from '@/listing-ui'
import { InfoGroup, InfoRow, Switch, WheelColumn, withHaptic } from '@/ui'

import { Section } from '../../Section'
import { useFormField } from '../editor'

export function EditorAmenities() {
  const { t } = useI18n()
  const [heating, setHeating] = useFormField('heating')
  const options = useMemo(() => heatingOptions.editor.map(({ value, title }) => ({ value, label: t(title) })), [t])
  return (
    <Section title={t('offer.edit.amenities.sectionTitle')}>
      <InfoGroup>
        {amenityFacts.editor.map(fact => (
          <AmenityRow key={fact.name} {...fact} />
        ))}
      </InfoGroup>
      <WheelColumn title={t('offer.edit.amenities.heating')} value={heating} options={options} onChange={setHeating} />
    </Section>
  )
}

function AmenityRow({ name, title, icon }: (typeof amenityFacts.editor)[number]) {
  const { t } = useI18n()
  const [isOn, setIsOn] = useFormField(name)
  const change = withHaptic('selection', setIsOn)
  return <InfoRow icon={icon} title={t(title)} right={<Switch label={t(title)} value={isOn} onChange={change} />} />
}
