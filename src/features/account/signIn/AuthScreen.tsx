import { StyleSheet, useWindowDimensions } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useKeyboard } from '@/platform/keyboard'
import { Button, FormScroll, type Theme, useInsets, useStyles, useTabBarInset } from '@/ui'

import { AuthLanguageFlags } from '../language/AuthLanguageFlags'
import { AuthHeading } from './AuthHeading'
import { ForgotPasswordLink } from './forgotPassword/ForgotPasswordLink'
import { BusinessCardFields } from './form/BusinessCardFields'
import { CredentialFields } from './form/CredentialFields'
import { PremiumCheckbox } from './form/PremiumCheckbox'
import { type AuthMode } from './form/registration'
import { RoleSwitch } from './form/RoleSwitch'
import { useAuthForm } from './form/useAuthForm'
import { useAuthSubmit } from './form/useAuthSubmit'
import { ModeSwitch } from './ModeSwitch'
import { PasskeySignIn } from './PasskeySignIn'
import { useExitAnimation } from './useExitAnimation'

/** In points. In a lower window the add button would cover the main button. */
const enoughHeight = { login: 720, register: 860 }

type AuthScreenProps = {
  authIntent?: AuthMode
  prefillEmail?: string
  /** The parent replaces this screen as soon as a user is signed in. */
  embedded?: boolean
}

/** Signs in, or makes a new account. */
export function AuthScreen({ authIntent, prefillEmail, embedded = false }: AuthScreenProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const keyboard = useKeyboard()
  const { height: windowHeight } = useWindowDimensions()
  const auth = useAuthForm(authIntent, prefillEmail)
  const { isBusy, submit } = useAuthSubmit(auth)
  const { playExit, exitStyle } = useExitAnimation()

  const { mode, form, change } = auth
  const isNew = mode === 'register'
  const accent = isNew && form.role === 'AGENT' ? 'warning' : 'accent'
  const isLow = windowHeight - insets.top < enoughHeight[mode]
  const top = insets.top + 14
  const pageEnd = useTabBarInset()
  const lowerEdge = embedded && !keyboard.isShown ? pageEnd : insets.bottom

  const leave = async () => {
    await playExit()
    navigate('MainTabs', { screen: 'Profil' })
  }

  return (
    <Animated.View style={[styles.screen, !embedded && exitStyle]}>
      <FormScroll
        contentContainerStyle={[
          styles.content,
          isLow && styles.low,
          { paddingTop: isLow ? top : top + 54, paddingBottom: lowerEdge + 16 },
        ]}
      >
        <AuthHeading mode={mode} accent={accent} isLow={isLow} />
        <AuthLanguageFlags style={[styles.languages, { top }]} />
        {isNew && <RoleSwitch role={form.role} accent={accent} onChange={role => change({ role })} />}
        {isNew && <BusinessCardFields {...auth} />}
        <CredentialFields {...auth} onSubmit={submit} />
        {isNew ? (
          <PremiumCheckbox
            checked={form.hasConsent}
            onPress={() => change({ hasConsent: !form.hasConsent })}
            onReadTerms={() => navigate('Terms')}
            onReadPrivacy={() => navigate('Terms', { initialScrollTo: 'privacy' })}
          />
        ) : (
          <ForgotPasswordLink email={form.email} />
        )}
        <Button
          title={t(isNew ? 'auth.joinEcosystem' : 'auth.login')}
          color={accent}
          isBusy={isBusy}
          onPress={submit}
        />
        {!isNew && <PasskeySignIn email={form.email} onSignedIn={embedded ? undefined : leave} />}
        <ModeSwitch {...auth} accent={accent} />
      </FormScroll>
    </Animated.View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: colors.background },
    content: {
      flexGrow: 1,
      justifyContent: 'center',
      width: '100%',
      maxWidth: 480,
      alignSelf: 'center',
      paddingHorizontal: 22,
      gap: space.large,
    },
    low: { justifyContent: 'flex-start', gap: space.medium },
    languages: { position: 'absolute', right: 22 },
  })
