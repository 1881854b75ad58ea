import { View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { firstFilled, readText } from '@/core/read'
import { withoutHouseNumber } from '@/domain/listing'
import { Text } from '@/ui'

import { type EditorState, useEditorState } from '../editor'

/** Title and description lose the house number as soon as a hidden address is saved: what buyers will read there. */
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

function linesWithoutNumber({ offer, saved, form }: EditorState): string {
  if (!saved.isExactLocation || form.isExactLocation) return ''
  const street = readText(firstFilled(offer.street, offer.addressStreet))
  const address = `${street} ${readText(offer.buildingNumber)}`
  return `${form.title}\n${form.description}`
    .split('\n')
    .flatMap(line => {
      const hidden = withoutHouseNumber(line, address)
      return hidden === line ? [] : hidden
    })
    .join('\n')
}
