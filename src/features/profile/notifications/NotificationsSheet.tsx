import Smartphone from 'lucide-react-native/icons/smartphone'

import { useI18n } from '@/core/i18n'
import { InfoGroup, InfoRow, Sheet, Switch } from '@/ui'

import { useNotificationPermission } from './useNotificationPermission'

const standings = {
  granted: 'profile.notifications.enabled',
  denied: 'profile.notifications.disabledSystem',
  undetermined: 'profile.notifications.notSet',
} as const

/** Shows the system's permission for notifications, and leads to the settings. */
export function NotificationsSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useI18n()
  const { permission, change } = useNotificationPermission(visible)
  const isOn = permission === 'granted'
  const title = t('profile.notifications.systemStatus')
  return (
    <Sheet isOpen={visible} onClose={onClose} title={t('profile.notifications.title')}>
      <InfoGroup title={t('profile.notifications.deviceSection')} footer={t('profile.notifications.footer')}>
        <InfoRow
          icon={Smartphone}
          color={isOn ? 'success' : 'warning'}
          hasWell
          title={title}
          subtitle={permission ? t(standings[permission]) : '—'}
          right={<Switch label={title} value={isOn} color="success" onChange={change} />}
        />
      </InfoGroup>
    </Sheet>
  )
}
