import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, Text, TextField } from '@/ui'

import { PasskeySignIn } from './PasskeySignIn'

type SignInAgainSheetProps = { visible: boolean; onClose: () => void }

/** For the user whose session has ended: nothing on the pages below is lost, as it is still the same person. */
export const SignInAgainSheet = ({ visible, onClose }: SignInAgainSheetProps) =>
  visible && <OpenSheet onClose={onClose} />

function OpenSheet({ onClose }: { onClose: () => void }) {
  const { t } = useI18n()
  const email = useAuthStore(state => state.user?.email ?? '')
  const [password, setPassword] = useState('')
  const [error, setError] = useState<string | null>(null)
  const { isBusy, run } = useTask(async () => {
    const isSignedIn = await useAuthStore.getState().login(email, password)
    haptic(isSignedIn ? 'success' : 'error')
    if (!isSignedIn) setError(useAuthStore.getState().error ?? t('auth.loginFailed'))
  })
  const signOut = async () => {
    await useAuthStore.getState().logout()
    navigate('MainTabs', { screen: 'Profil', params: { authIntent: 'login' } })
  }
  return (
    <Sheet isOpen onClose={onClose} title={t('auth.login')} isInset>
      <Text>{t('common.signedOut')}</Text>
      <Text variant="strong">{email}</Text>
      <TextField
        placeholder={t('auth.password')}
        isSecure
        value={password}
        onChangeText={typed => {
          setPassword(typed)
          setError(null)
        }}
        error={error}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        returnKeyType="go"
        onSubmitEditing={password ? run : undefined}
        disabled={isBusy}
      />
      <Button title={t('auth.login')} disabled={!password} isBusy={isBusy} onPress={run} />
      <PasskeySignIn email={email} />
      <Button title={t('profile.session.logout')} kind="plain" disabled={isBusy} onPress={signOut} />
    </Sheet>
  )
}
