import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Text, Touchable, withHaptic } from '@/ui'

import { ForgotPasswordModal } from './ForgotPasswordModal'

/** `email` is the address typed for the sign-in. It prefills the reset. */
export function ForgotPasswordLink({ email }: { email: string }) {
  const { t } = useI18n()
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <Touchable
        label={t('auth.forgotPassword')}
        hitSlop={12}
        onPress={withHaptic('light', () => setIsOpen(true))}
        style={styles.link}
      >
        <Text variant="label" color="textMuted">
          {t('auth.forgotPassword')}
        </Text>
      </Touchable>
      <ForgotPasswordModal visible={isOpen} email={email} onClose={() => setIsOpen(false)} />
    </>
  )
}

const styles = StyleSheet.create({ link: { alignSelf: 'flex-end', marginTop: -4 } })
