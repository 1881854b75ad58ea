import MessageCircle from 'lucide-react-native/icons/message-circle-more'
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { useNow } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { Button, CodeField, Icon, Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

import { ModalPage } from '../ModalPage'
import { TextWithValue } from '../TextWithValue'
import { inSeconds, type SentCodes, waitForNextCode } from './sentCodes'
import { useSmsVerification } from './useSmsVerification'

/** Verifies the account's phone number with a code sent by SMS. */
export function SmsVerificationScreen({ navigation, route }: RootScreenProps<'SmsVerification'>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const phone = useAuthStore(({ user }) => user?.phone)
  const field = useRef<{ focus: () => void }>(null)

  const leave = () => {
    if (route.params?.fromRegister) navigation.navigate('MainTabs', { screen: 'Profil' })
    else navigation.goBack()
  }
  const { boxes, type, error, isVerifying, verify, ...sending } = useSmsVerification(field, leave)

  return (
    <ModalPage title={t('account.sms.title')} onClose={leave}>
      <View style={styles.content}>
        <View style={styles.disc}>
          <Icon icon={MessageCircle} size={38} color="accent" />
        </View>
        <Text variant="display" align="center">
          {t('account.sms.enterCode')}
        </Text>
        <Text color="textMuted" align="center">
          <TextWithValue text="account.sms.sentTo" value={phone || t('account.sms.yourNumber')} color="text" />
        </Text>
        <CodeField
          ref={field}
          label={t('account.sms.digit')}
          boxes={boxes}
          onChange={type}
          hasError={error !== ''}
          autoFocus
        />
        {error !== '' && (
          <Text variant="label" color="#ef4444" align="center" role="alert">
            {error}
          </Text>
        )}
        <Button
          title={t('account.sms.verify')}
          disabled={!verify}
          isBusy={isVerifying}
          onPress={() => verify?.()}
          style={styles.button}
        />
        <ResendLine {...sending} />
      </View>
      <Touchable label={t('account.sms.later')} onPress={withHaptic('light', leave)} style={styles.later}>
        <Text variant="label" color="textMuted">
          {t('account.sms.later')}
        </Text>
      </Touchable>
    </ModalPage>
  )
}

type ResendLineProps = { sent: SentCodes; isSending: boolean; sendAnother: () => void }

function ResendLine({ sent, isSending, sendAnother }: ResendLineProps) {
  const { t } = useI18n()
  const wait = waitForNextCode(sent, inSeconds(useNow()))
  if (wait === null) {
    return (
      <Text variant="label" color="#ef4444" align="center">
        {t('account.sms.limit')}
      </Text>
    )
  }
  const time = `${Math.floor(wait / 60)}:${String(wait % 60).padStart(2, '0')}`
  const title = wait === 0 ? t('account.sms.sendAnother') : t('account.sms.sendAnotherIn', { time })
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
    button: { alignSelf: 'stretch' },
    later: { alignSelf: 'center', padding: space.large, marginBottom: space.small },
  })
