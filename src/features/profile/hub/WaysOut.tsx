import { StyleSheet, View } from 'react-native'

import { runAfterInteractions } from '@/core/hooks'
import { t as text, useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, confirm, Text, Touchable, withHaptic } from '@/ui'

/** Buttons to sign out and to delete the account. */
export function WaysOut({ onDeleteAccount }: { onDeleteAccount: () => void }) {
  const { t } = useI18n()
  return (
    <View style={styles.ways}>
      <Button title={t('profile.session.logout')} kind="soft" color="danger" onPress={() => void signOut()} />
      <Text variant="caption" align="center">
        {t('profile.session.version')}
      </Text>
      <Touchable
        label={t('profile.session.deleteAccountA11y')}
        hitSlop={{ top: 8, bottom: 8, left: 24, right: 24 }}
        onPress={withHaptic('selection', onDeleteAccount)}
        style={styles.quiet}
      >
        <Text variant="caption">{t('profile.session.deleteAccount')}</Text>
      </Touchable>
    </View>
  )
}

async function signOut() {
  const isSure = await confirm({
    title: text('profile.session.logoutConfirmTitle'),
    text: text('profile.session.logoutConfirmBody'),
    yes: text('profile.session.logoutAction'),
    isDestructive: true,
  })
  if (!isSure) return
  haptic('success')
  navigate('MainTabs', { screen: 'Radar' })
  runAfterInteractions(() => void useAuthStore.getState().logout())
}

const styles = StyleSheet.create({
  ways: { gap: 12 },
  quiet: { alignSelf: 'center', minHeight: 32, justifyContent: 'center' },
})
