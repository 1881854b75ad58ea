import { useEffect, useRef } from 'react'
import { View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { announce } from '@/platform/announce'
import { Text } from '@/ui'

/** Shows owners the lines of their texts that may reveal the house number of a hidden address. */
export function NumberInTexts({ lines }: { lines: string }) {
  const { t } = useI18n()
  const warning = t('offer.edit.location.numberInTexts')
  const count = lines === '' ? 0 : lines.split('\n').length
  // Announced with each new line. A live region would announce every letter typed in one.
  const announced = useRef(count)
  useEffect(() => {
    if (count > announced.current) announce(warning)
    announced.current = count
  }, [count, warning])
  if (lines === '') return null
  return (
    <View>
      <Text variant="caption" color="warning">
        {warning}
      </Text>
      <Text variant="label">{lines}</Text>
    </View>
  )
}
