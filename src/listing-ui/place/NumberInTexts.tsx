import { View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Text } from '@/ui'

/** Shows owners the lines of their texts that may tell the house number of a hidden address. */
export function NumberInTexts({ lines }: { lines: string }) {
  const { t } = useI18n()
  if (lines === '') return null
  return (
    <View>
      <Text variant="caption" color="warning">
        {t('offer.edit.location.numberInTexts')}
      </Text>
      <Text variant="label">{lines}</Text>
    </View>
  )
}
