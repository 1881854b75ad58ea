import MessageCircle from 'lucide-react-native/icons/message-circle-more'
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { Button, CodeField, Icon, Text, type Theme, Touchable, useStyles } from '@/ui'

import { ModalPage } from '../ModalPage'
import { useSmsVerification } from './useSmsVerification'

/** Confirms by a code that the number of the account is in the user's hands. */
export function SmsVerificationScreen({ navigation, route }: RootScreenProps<'SmsVerification'>) {
  const styles = useStyles(createStyles)
  const phone = useAuthStore(({ user }) => user?.phone)
  const field = useRef<{ focus: () => void }>(null)

  const leave = () => {
    if (route.params?.fromRegister) navigation.navigate('MainTabs', { screen: 'Profil' })
    else navigation.goBack()
  }
  const { boxes, type, error, isVerifying, verify, ...sending } = useSmsVerification(field, leave)

  return (
    <ModalPage title="Weryfikacja SMS">
      <View style={styles.content}>
        <View style={styles.disc}>
          <Icon icon={MessageCircle} size={38} color="accent" />
        </View>
        <Text variant="display" align="center">
          Wprowadź kod
        </Text>
        <Text color="textMuted" align="center">
          {'Wysłaliśmy 4-cyfrowy kod na Twój numer: \n'}
          <Text color="text" style={styles.bold}>
            {phone || 'Twój numer'}
          </Text>
        </Text>
        <CodeField ref={field} label="Cyfra kodu" boxes={boxes} onChange={type} hasError={error !== ''} autoFocus />
        {error !== '' && (
          <Text variant="label" color="#ef4444" align="center" role="alert">
            {error}
          </Text>
        )}
        <Button
          title="Zweryfikuj"
          disabled={!verify}
          isBusy={isVerifying}
          onPress={() => verify?.()}
          style={styles.button}
        />
        <ResendLine {...sending} />
      </View>
      <Touchable
        label="Zweryfikuj później"
        onPress={() => {
          haptic('light')
          leave()
        }}
        style={styles.later}
      >
        <Text variant="label" color="textMuted">
          Zweryfikuj później
        </Text>
      </Touchable>
    </ModalPage>
  )
}

type ResendLineProps = { wait: number | null; isSending: boolean; sendAnother: () => void }

function ResendLine({ wait, isSending, sendAnother }: ResendLineProps) {
  if (wait === null) {
    return (
      <Text variant="label" color="#ef4444" align="center">
        Wykorzystano limit kodów SMS. Skontaktuj się z administratorem Brontavi.
      </Text>
    )
  }
  const title =
    wait === 0 ? 'Wyślij nowy kod' : `Wyślij ponownie za ${Math.floor(wait / 60)}:${String(wait % 60).padStart(2, '0')}`
  const isOff = wait > 0 || isSending
  return (
    <Touchable label={title} disabled={isOff} hitSlop={12} onPress={sendAnother}>
      <Text variant="label" color={isOff ? 'textMuted' : 'accent'}>
        {title}
      </Text>
    </Touchable>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    content: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: space.huge,
      paddingVertical: space.large,
      gap: space.large + space.tiny,
    },
    disc: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 80,
      height: 80,
      borderRadius: 40,
      backgroundColor: colors.accentSoft,
    },
    bold: { fontWeight: '700' },
    button: { alignSelf: 'stretch' },
    later: { alignSelf: 'center', padding: space.large, marginBottom: space.small },
  })
