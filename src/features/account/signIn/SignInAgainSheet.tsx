import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, Sheet, Text, TextField } from '@/ui'

import { PasskeySignIn } from './PasskeySignIn'

type SignInAgainSheetProps = { visible: boolean; onClose: () => void }

/** Signs the user in again after their session has expired. The pages below keep their state. */
export const SignInAgainSheet = ({ visible, onClose }: SignInAgainSheetProps) =>
  visible && <OpenSheet onClose={onClose} />

function OpenSheet({ onClose }: { onClose: () => void }) {
  const { t } = useI18n()
  const known = useAuthStore(state => state.user?.email ?? '')
  /** Null while the known address is used. Editable, because it may have changed on another device. */
  const [typed, setTyped] = useState<string | null>(null)
  const email = typed ?? known
  const [password, setPassword] = useState('')
  const [error, setError] = useState<string | null>(null)
  const { isBusy, run } = useTask(async () => {
    const isSignedIn = await useAuthStore.getState().login(email.trim().toLowerCase(), password)
    haptic(isSignedIn ? 'success' : 'error')
    if (isSignedIn) return
    setError(useAuthStore.getState().error ?? t('auth.loginFailed'))
    setTyped(email)
  })
  const signOut = async () => {
    await useAuthStore.getState().logout()
    navigate('MainTabs', { screen: 'Profil', params: { authIntent: 'login' } })
  }
  return (
    <Sheet isOpen onClose={onClose} title={t('auth.login')} isInset>
      <Text>{t('common.signedOut')}</Text>
      {typed === null ? (
        <Text variant="strong">{email}</Text>
      ) : (
        <TextField
          placeholder={t('auth.email')}
          value={typed}
          onChangeText={setTyped}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="username"
          disabled={isBusy}
        />
      )}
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
