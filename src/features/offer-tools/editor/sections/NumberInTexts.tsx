import { View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Text } from '@/ui'

import { type EditorState, useEditorState } from '../editor'
import { hideNumber } from '../hideNumber'

/** Title and description as buyers will see them: with a hidden address, each save removes the house number. */
export function NumberInTexts() {
  const { t } = useI18n()
  const lines = useEditorState(linesWithoutNumber)
  if (lines === '') return null
  return (
    <View>
      <Text variant="caption">{t('offer.edit.location.numberInTexts')}</Text>
      <Text variant="label">{lines}</Text>
    </View>
  )
}

function linesWithoutNumber({ offer, form }: EditorState): string {
  if (form.isExactLocation) return ''
  return `${form.title}\n${form.description}`
    .split('\n')
    .flatMap(line => {
      const hidden = hideNumber(line, offer)
      return hidden === line ? [] : hidden
    })
    .join('\n')
}
