/*
 * Shows a dialog that offers the passkey sign-in over the app. The hook usePasskeyPrompt supplies
 * the open state and the actions, and the components here turn them into a layer and a card. When
 * the layer closes, the card learns it from useLayerIsOpen and swaps its entrance for a fade-out.
 * The prompt brings its own theme provider, so it does not depend on one further up.
 */
import Fingerprint from 'lucide-react-native/icons/fingerprint-pattern'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { useColorScheme } from '@/platform/colorScheme'
import {
  Backdrop,
  Button,
  enterAnimation,
  Icon,
  InitialA11yFocus,
  Layer,
  Text,
  type Theme,
  ThemeProvider,
  useLayerIsOpen,
  useStyles,
} from '@/ui'

import { type PasskeyPromptProps, usePasskeyPrompt } from './usePasskeyPrompt'

/** Offers the passkey of this device as soon as the app has started, when nobody is signed in. */
export function PasskeyLaunchPrompt(props: PasskeyPromptProps): ReactNode {
  // The layer gets close for the back action, while the address and the button actions go on to
  // the card.
  const { isOpen, close, ...card } = usePasskeyPrompt(props)
  // If no colour scheme is known, the prompt is light.
  return (
    <ThemeProvider mode={useColorScheme() ?? 'light'}>
      <Layer isOpen={isOpen} onBack={close}>
        <PromptCard {...card} />
      </Layer>
    </ThemeProvider>
  )
}

/**
 * Derived from the return type of the hook, so renaming a value there causes a type error here.
 */
type PromptCardProps = Pick<ReturnType<typeof usePasskeyPrompt>, 'email' | 'isBusy' | 'signIn' | 'choosePassword'>

/**
 * A component of its own, so that its hooks run below the theme provider and the layer, whose
 * state it reads.
 */
function PromptCard({ email, isBusy, signIn, choosePassword }: PromptCardProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isOpen = useLayerIsOpen()
  // Serves both as the visible heading and as the name that screen readers give the dialog.
  const title = t('auth.passkeyLaunchTitle')
  // An empty address leaves out its whole row, because an empty text would still add a second gap
  // to the card.
  return (
    <View style={styles.screen}>
      <Backdrop blur={55} onPress={stayOpen} />
      <Animated.View role="dialog" aria-label={title} style={[styles.card, isOpen ? come : go]}>
        <View style={styles.badge}>
          <Icon icon={Fingerprint} size={38} color="accent" strokeWidth={1.8} />
        </View>
        <InitialA11yFocus style={styles.texts}>
          <Text variant="title" align="center">
            {title}
          </Text>
          <Text align="center" color="textMuted" style={styles.body}>
            {t('auth.passkeyLaunchBody')}
          </Text>
        </InitialA11yFocus>
        {email !== '' && (
          <Text variant="label" align="center" numberOfLines={1}>
            {email}
          </Text>
        )}
        <View style={styles.buttons}>
          <Button title={t('auth.passkeyFaceId')} icon={ShieldCheck} isBusy={isBusy} onPress={signIn} />
          <Button title={t('auth.passkeyLaunchUsePassword')} kind="plain" onPress={choosePassword} />
        </View>
      </Animated.View>
    </View>
  )
}

/** Only the buttons close the prompt: a stray touch right after the start must not. */
const stayOpen = () => {}

const come = enterAnimation(300, { opacity: 0 }, { opacity: 1 })
/**
 * Without 'forwards' the card would jump back to full opacity if it is still mounted after 220 ms.
 * The test for choosing the password steps the clock by the same time, so adjust both together.
 */
const go = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0 } },
  animationDuration: 220,
  animationFillMode: 'forwards',
} as const

/**
 * The card fills a narrow screen up to the padding and stops growing at 360. The badge is a circle
 * because its radius of 38 is half of its size.
 */
const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.huge },
    card: {
      width: '100%',
      maxWidth: 360,
      padding: space.huge,
      paddingBottom: space.medium,
      gap: space.medium,
      borderRadius: radius.giant,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surfaceRaised,
      boxShadow: shadow.floating,
    },
    badge: {
      alignSelf: 'center',
      alignItems: 'center',
      justifyContent: 'center',
      width: 76,
      height: 76,
      borderRadius: 38,
      backgroundColor: colors.accentSoft,
    },
    texts: { gap: space.medium },
    body: { fontSize: 15, lineHeight: 21 },
    buttons: { marginTop: space.small, gap: space.tiny },
  })
