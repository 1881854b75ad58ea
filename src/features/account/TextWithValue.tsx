/*
 * Shows a translation with its value in bold between the two halves. The halves are bare strings,
 * so it must be placed inside a Text.
 */
import { StyleSheet } from 'react-native'

import { type TextKey, useI18n } from '@/core/i18n'
import { Text, type TextProps } from '@/ui'

const PLACEHOLDER = '{{value}}'

type TextWithValueProps = { text: TextKey; value: string; color?: TextProps['color'] }

/** A translated text in which the `{{value}}` is bold. */
export function TextWithValue({ text, value, color }: TextWithValueProps) {
  const { t } = useI18n()
  // Without the placeholder, `after` is undefined and the value simply ends the text.
  const [before, after] = t(text).split(PLACEHOLDER)
  return (
    <>
      {before}
      <Text color={color} style={styles.bold}>
        {value}
      </Text>
      {after}
    </>
  )
}

const styles = StyleSheet.create({ bold: { fontWeight: '700' } })
