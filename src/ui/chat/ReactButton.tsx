import SmilePlus from 'lucide-react-native/icons/smile-plus'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'

import { Icon } from '../Icon'
import { Touchable } from '../Touchable'

type ReactButtonProps = { isMine: boolean; onPress: () => void }

/** Replaces the long press for keyboards and screen readers in browsers. Visible only while it has the focus. */
export function ReactButton({ isMine, onPress }: ReactButtonProps) {
  const { t } = useI18n()
  const [isFocused, setIsFocused] = useState(false)
  return (
    <Touchable
      label={t('common.chat.react')}
      onPress={onPress}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      style={[styles.button, isMine ? styles.left : styles.right, !isFocused && styles.hidden]}
    >
      <Icon icon={SmilePlus} size={20} color="textMuted" />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  button: { position: 'absolute', top: 0, alignItems: 'center', justifyContent: 'center', width: 40, height: 40 },
  left: { right: '100%' },
  right: { left: '100%' },
  hidden: { opacity: 0, pointerEvents: 'none' },
})
