import { useI18n } from '@/core/i18n'
import { Card, TextField } from '@/ui'

import { Section } from '../../Section'
import { useFormField } from '../editor'

export function MainInfo() {
  const { t } = useI18n()
  const [title, setTitle] = useFormField('title')
  const [description, setDescription] = useFormField('description')
  return (
    <Section title={t('offer.edit.mainInfo.sectionTitle')}>
      <Card style={{ gap: 20 }}>
        <TextField
          label={t('offer.edit.mainInfo.titleLabel')}
          hint={t('offer.edit.mainInfo.titleHint')}
          placeholder={t('offer.edit.mainInfo.titlePlaceholder')}
          value={title}
          onChangeText={setTitle}
        />
        <TextField
          label={t('offer.edit.mainInfo.descriptionLabel')}
          hint={t('offer.edit.mainInfo.descriptionHint')}
          placeholder={t('offer.edit.mainInfo.descriptionPlaceholder')}
          value={description}
          onChangeText={setDescription}
          multiline
          rows={9}
        />
      </Card>
    </Section>
  )
}
