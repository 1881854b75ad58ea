import Key from 'lucide-react-native/icons/key-round'
import Mail from 'lucide-react-native/icons/mail'
import MailOpen from 'lucide-react-native/icons/mail-open'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Button, FormScroll, FullModal, Header, Text, TextField, type Theme, useStyles } from '@/ui'

import { usePasswordReset } from './usePasswordReset'

type ForgotPasswordModalProps = { visible: boolean; email?: string; onClose: () => void }

const stay = () => {}

/** Sets a new password for a signed-out user. Only the close button closes it, so that a typed code isn't lost. */
export function ForgotPasswordModal({ visible, email = '', onClose }: ForgotPasswordModalProps) {
  return (
    <FullModal isOpen={visible} onClose={stay} motion="fade" background="rgba(0,0,0,0.6)">
      <ResetCard typedEmail={email.trim()} onClose={onClose} />
    </FullModal>
  )
}

function ResetCard({ typedEmail, onClose }: { typedEmail: string; onClose: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const reset = usePasswordReset(typedEmail, onClose)
  return (
    <FormScroll contentContainerStyle={styles.screen}>
      <View style={styles.card}>
        <Header title={t(reset.step === 'askForCode' ? 'auth.resetTitle1' : 'auth.resetTitle2')} onClose={onClose} />
        {reset.step === 'askForCode' ? <CodeRequest {...reset} /> : <NewPassword {...reset} />}
      </View>
    </FormScroll>
  )
}

type Reset = ReturnType<typeof usePasswordReset>

function CodeRequest({ email, setEmail, askForCode }: Reset) {
  const { t } = useI18n()
  return (
    <>
      <Text color="textMuted">{t('auth.resetHint1')}</Text>
      <TextField
        icon={Mail}
        placeholder={t('auth.emailPlaceholder')}
        value={email}
        onChangeText={setEmail}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
      />
      <Button title={t('auth.sendCode')} isBusy={askForCode.isBusy} onPress={askForCode.run} />
    </>
  )
}

function NewPassword({ code, setCode, password, setPassword, savePassword }: Reset) {
  const { t } = useI18n()
  return (
    <>
      <Text color="textMuted">{t('auth.resetHint2')}</Text>
      <TextField
        icon={MailOpen}
        placeholder={t('auth.otpPlaceholder')}
        value={code}
        onChangeText={setCode}
        keyboardType="number-pad"
        autoComplete="one-time-code"
      />
      <TextField
        icon={Key}
        isSecure
        placeholder={t('auth.newPasswordPlaceholder')}
        value={password}
        onChangeText={setPassword}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="new-password"
      />
      <Button title={t('auth.changePassword')} isBusy={savePassword.isBusy} onPress={savePassword.run} />
    </>
  )
}

const createStyles = ({ colors, space, shadow }: Theme) =>
  StyleSheet.create({
    screen: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: space.large },
    card: {
      width: '100%',
      maxWidth: 420,
      padding: space.huge,
      gap: space.large,
      borderRadius: 30,
      backgroundColor: colors.surface,
      boxShadow: shadow.floating,
    },
  })
