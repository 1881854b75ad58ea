import MessageCircle from 'lucide-react-native/icons/message-circle'
import { StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Icon, Spinner, Text, Touchable } from '@/ui'

import { openContactChat } from './openContactChat'

type ProfileWriteMessageButtonProps = {
  peerUserId: number | null | undefined
  peerName?: string
  /** Called after the attempt to open the chat, even if it failed. */
  onDone?: () => void
  /** The background behind the button. */
  variant?: 'dark' | 'light'
}

/** Opens the direct chat from a user's card. */
export function ProfileWriteMessageButton({
  peerUserId,
  peerName,
  onDone,
  variant = 'dark',
}: ProfileWriteMessageButtonProps) {
  const { t } = useI18n()
  const { isBusy, run } = useTask(async isCurrent => {
    haptic('medium')
    await openContactChat({ peerUserId, peerName })
    if (isCurrent()) onDone?.()
  })
  const { ground, ink } = looks[variant]
  return (
    <Touchable
      label={t('contact.writeA11y', { name: peerName || t('contact.peerFallback', { id: '?' }) })}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={run}
      style={[styles.button, { backgroundColor: ground }, isBusy && styles.busy]}
    >
      {isBusy ? (
        <Spinner color={ink} />
      ) : (
        <View style={styles.content}>
          <Icon icon={MessageCircle} size={18} color={ink} />
          <Text variant="heading" color={ink}>
            {t('contact.write')}
          </Text>
        </View>
      )}
    </Touchable>
  )
}

const looks = {
  dark: { ground: '#34C759', ink: '#000000' },
  light: { ground: '#007AFF', ink: '#FFFFFF' },
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', minHeight: 48, marginTop: 14, borderRadius: 14 },
  busy: { opacity: 0.7 },
  content: { flexDirection: 'row', alignItems: 'center', gap: 8 },
})
