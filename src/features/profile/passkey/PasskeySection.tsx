import Fingerprint from 'lucide-react-native/icons/fingerprint-pattern'

import { useI18n } from '@/core/i18n'
import { type User } from '@/core/user'
import { profilePasskeyActiveLabel, profilePasskeyInactiveLabel } from '@/features/account'
import { device } from '@/platform/device'
import { InfoGroup, InfoRow, showDialog, Switch } from '@/ui'

import { usePasskey } from './usePasskey'

export function PasskeySection({ user }: { user: User }) {
  const { t } = useI18n()
  const { isOn, isSupported, isBusy, change } = usePasskey(user)
  const title = t('profile.security.passkeyTitle')
  const isBrowser = device.platform === 'web'
  const unsupported = t(isBrowser ? 'passkey.unsupportedBrowser' : 'profile.security.passkeyUnsupportedAndroid')
  const ways = isSupported ? t('profile.security.footerInactive') : unsupported
  return (
    <InfoGroup title={t('profile.security.sectionTitle')} footer={isOn ? t('profile.security.footerActive') : ways}>
      <InfoRow
        icon={Fingerprint}
        color={isOn ? 'accent' : '#8E8E93'}
        hasWell
        title={title}
        subtitle={isOn ? profilePasskeyActiveLabel(t) : profilePasskeyInactiveLabel(t)}
        right={
          <Switch
            label={title}
            value={isOn}
            disabled={isBusy}
            onChange={isWanted =>
              void (isWanted && !isSupported ? showDialog({ title, text: unsupported }) : change(isWanted))
            }
          />
        }
      />
    </InfoGroup>
  )
}
