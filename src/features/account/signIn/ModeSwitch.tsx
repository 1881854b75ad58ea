import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type AnyColor, Text, Touchable, withHaptic } from '@/ui'

import { type AuthFormState } from './form/useAuthForm'

/** Switches between sign-in and registration. */
export function ModeSwitch({ mode, setMode, accent }: Pick<AuthFormState, 'mode' | 'setMode'> & { accent: AnyColor }) {
  const { t } = useI18n()
  const isLogin = mode === 'login'
  return (
    <Touchable onPress={withHaptic('light', () => setMode(isLogin ? 'register' : 'login'))} style={styles.switch}>
      <Text color="textMuted" align="center" style={styles.text}>
        {`${t(isLogin ? 'auth.noAccount' : 'auth.haveAccount')} `}
        <Text color={accent} style={styles.link}>
          {t(isLogin ? 'auth.registerLink' : 'auth.loginLink')}
        </Text>
      </Text>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  switch: { alignSelf: 'center', paddingVertical: 12 },
  text: { fontSize: 15 },
  link: { fontWeight: '700' },
})
