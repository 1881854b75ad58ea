import { useNavigation, useRoute } from '@react-navigation/native'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { openSignIn } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'

import { Gate } from './Gate'

/** Lets the page close before the next tab opens. */
const LEAVE_MS = 120

/** Covers the page for guests. Closing it leaves the page; a sign-in returns to it. */
export function GuestGate() {
  const { t } = useI18n()
  const navigation = useNavigation()
  const page = useRoute()
  const isGuest = useAuthStore(state => !state.user)
  const [isLeaving, setIsLeaving] = useState(false)
  const leave = () => {
    setIsLeaving(true)
    navigation.goBack()
  }
  const openAuthEntry = (authIntent: 'register' | 'login') => {
    haptic('medium')
    leave()
    setTimeout(() => openSignIn(page, authIntent), LEAVE_MS)
  }
  return (
    <Gate
      isOpen={isGuest && !isLeaving}
      isStrict
      onClose={leave}
      icon={ShieldCheck}
      title={t('offer.guestGate.createAccountTitle')}
      text={t('offer.guestGate.createAccountSub')}
      actions={[
        { title: t('offer.guestGate.register'), onPress: () => openAuthEntry('register') },
        { title: t('offer.guestGate.login'), onPress: () => openAuthEntry('login') },
      ]}
    />
  )
}
