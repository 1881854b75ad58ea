import { useI18n } from '@/core/i18n'
import { conditionFacts } from '@/listing-ui'
import { SegmentedControl, withHaptic } from '@/ui'

import { Section } from '../../Section'
import { useFormField } from '../editor'

export function Condition() {
  const { t } = useI18n()
  const [condition, setCondition] = useFormField('condition')
  return (
    <Section title={t('offer.edit.condition.sectionTitle')}>
      <SegmentedControl
        kind="choice"
        options={conditionFacts.editor.map(({ name, title }) => ({ value: name, title: t(title) }))}
        value={condition}
        onChange={withHaptic('selection', setCondition)}
      />
    </Section>
  )
}
