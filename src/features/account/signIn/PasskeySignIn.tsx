import Fingerprint from 'lucide-react-native/icons/fingerprint-pattern'
import { StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, Text, type Theme, useStyles } from '@/ui'

import { authPasskeyButtonLabel } from './passkeyLabels'

type PasskeySignInProps = {
  /** If empty, the address of the last sign-in is used. */
  email: string
  onSignedIn?: () => void
}

/** Signs in with a passkey. The session store shows the errors. */
export function PasskeySignIn({ email, onSignedIn }: PasskeySignInProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { isBusy, run } = useTask(async isCurrent => {
    haptic('light')
    if (!(await useAuthStore.getState().loginWithPasskey(email, isCurrent))) return
    haptic('success')
    onSignedIn?.()
  })
  return (
    <View style={styles.block}>
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text variant="overline">{t('auth.orDivider')}</Text>
        <View style={styles.line} />
      </View>
      <Button kind="quiet" icon={Fingerprint} title={authPasskeyButtonLabel(t)} isBusy={isBusy} onPress={run} />
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    block: { gap: space.large },
    divider: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    line: { flex: 1, height: 1, backgroundColor: colors.border },
  })
