import { useI18n } from '@/core/i18n'
import { Card, TextField, type TextFieldProps } from '@/ui'

import { Section } from '../../Section'
import { useEditorState, useFormField } from '../editor'
import { linesToCheck } from '../linesToCheck'

export function MainInfo() {
  const { t } = useI18n()
  return (
    <Section title={t('offer.edit.mainInfo.sectionTitle')}>
      <Card style={{ gap: 20 }}>
        <OwnText
          name="title"
          label={t('offer.edit.mainInfo.titleLabel')}
          hint={t('offer.edit.mainInfo.titleHint')}
          placeholder={t('offer.edit.mainInfo.titlePlaceholder')}
        />
        <OwnText
          name="description"
          label={t('offer.edit.mainInfo.descriptionLabel')}
          hint={t('offer.edit.mainInfo.descriptionHint')}
          placeholder={t('offer.edit.mainInfo.descriptionPlaceholder')}
          multiline
          rows={9}
        />
      </Card>
    </Section>
  )
}

/** In place of the hint, shows lines that may reveal the hidden house number. */
function OwnText({ name, ...field }: TextFieldProps & { name: 'title' | 'description' }) {
  const { t } = useI18n()
  const [text, setText] = useFormField(name)
  const lines = useEditorState(state => linesToCheck(state)[name])
  const warning = { status: 'warning', hint: `${t('offer.edit.location.numberInTexts')}\n${lines}` } as const
  return <TextField {...field} value={text} onChangeText={setText} {...(lines !== '' && warning)} />
}
