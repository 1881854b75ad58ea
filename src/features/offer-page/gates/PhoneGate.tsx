import { useNavigation } from '@react-navigation/native'
import Smartphone from 'lucide-react-native/icons/smartphone'

import { useI18n } from '@/core/i18n'

import { Gate } from './Gate'

/** Negotiating requires a verified phone number. */
export function PhoneGate({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { t } = useI18n()
  const navigation = useNavigation()
  const verify = () => {
    onClose()
    navigation.navigate('SmsVerification')
  }
  return (
    <Gate
      isOpen={isOpen}
      onClose={onClose}
      icon={Smartphone}
      title={t('offer.guestGate.phoneVerifyTitle')}
      text={t('offer.guestGate.phoneVerifySub')}
      actions={[
        { title: t('offer.guestGate.phoneVerifyCta'), onPress: verify },
        { title: t('offer.guestGate.later'), onPress: onClose },
      ]}
    />
  )
}
