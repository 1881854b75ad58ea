import BellRing from 'lucide-react-native/icons/bell-ring'
import Heart from 'lucide-react-native/icons/heart'
import Lock from 'lucide-react-native/icons/lock'
import Radio from 'lucide-react-native/icons/radio'
import RefreshCw from 'lucide-react-native/icons/refresh-cw'

import { useI18n } from '@/core/i18n'
import { Button, GateCard, withHaptic } from '@/ui'

import { type CalibrationKind } from './calibrationFlow'

type RadarAuthGateModalProps = {
  visible: boolean
  context: CalibrationKind
  onCancel: () => void
  onLoginPress: () => void
  onRegisterPress: () => void
}

/** Tells a guest what an account is needed for. */
export function RadarAuthGateModal({
  visible,
  context,
  onCancel,
  onLoginPress,
  onRegisterPress,
}: RadarAuthGateModalProps) {
  const { t } = useI18n()
  const isRadar = context === 'radar'
  return (
    <GateCard
      isOpen={visible}
      onClose={onCancel}
      icon={isRadar ? Radio : Heart}
      title={t(isRadar ? 'radar.authGate.titleRadar' : 'radar.authGate.titleFavorites')}
      text={t(isRadar ? 'radar.authGate.subtitleRadar' : 'radar.authGate.subtitleFavorites')}
      points={[
        { icon: BellRing, text: t('radar.authGate.bulletPush') },
        { icon: RefreshCw, text: t('radar.authGate.bulletSync') },
        { icon: Lock, text: t('radar.authGate.bulletSecure') },
      ]}
    >
      <Button title={t('radar.authGate.login')} onPress={withHaptic('medium', onLoginPress)} />
      <Button title={t('radar.authGate.register')} kind="soft" onPress={withHaptic('selection', onRegisterPress)} />
      <Button title={t('radar.authGate.later')} kind="plain" onPress={onCancel} />
    </GateCard>
  )
}
