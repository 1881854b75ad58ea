import Lock from 'lucide-react-native/icons/lock-keyhole'
import Mail from 'lucide-react-native/icons/mail'
import { useRef } from 'react'
import { StyleSheet, type TextInput } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Card, TextField } from '@/ui'

import { StatusIcon } from './StatusIcon'
import { type AuthFormState } from './useAuthForm'

/** E-mail and password. */
export function CredentialFields({
  mode,
  form,
  change,
  availability,
  onSubmit,
}: AuthFormState & { onSubmit: () => void }) {
  const { t } = useI18n()
  const isNew = mode === 'register'
  const passwordField = useRef<TextInput>(null)
  return (
    <Card style={styles.card}>
      <TextField
        icon={Mail}
        placeholder={t('auth.email')}
        value={form.email}
        onChangeText={email => change({ email })}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        // iOS offers saved passwords only for a username.
        autoComplete={isNew ? 'email' : 'username'}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
        right={isNew && <StatusIcon status={availability.email} takenLabel={t('auth.emailTaken')} />}
      />
      <TextField
        // Mounts a new field for each mode, which masks the password again.
        key={mode}
        ref={passwordField}
        icon={Lock}
        isSecure
        placeholder={t('auth.password')}
        value={form.password}
        onChangeText={password => change({ password })}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete={isNew ? 'new-password' : 'current-password'}
        onSubmitEditing={isNew ? undefined : onSubmit}
        returnKeyType={isNew ? 'done' : 'go'}
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { padding: 12, gap: 10 } })
