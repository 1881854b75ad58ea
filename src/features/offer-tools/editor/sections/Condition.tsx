import { useI18n } from '@/core/i18n'
import { conditionFacts } from '@/listing-ui'
import { haptic } from '@/platform/haptics'
import { Segments } from '@/ui'

import { useFormField } from '../editor'
import { Section } from '../../Section'

export function Condition() {
  const { t } = useI18n()
  const [condition, setCondition] = useFormField('condition')
  return (
    <Section title={t('offer.edit.condition.sectionTitle')}>
      <Segments
        kind="choice"
        options={conditionFacts.editor.map(({ name, title }) => ({ value: name, title: t(title) }))}
        value={condition}
        onChange={chosen => {
          haptic('selection')
          setCondition(chosen)
        }}
      />
    </Section>
  )
}
