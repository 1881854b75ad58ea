import Ban from 'lucide-react-native/icons/ban'
import FileText from 'lucide-react-native/icons/file-text'
import Mail from 'lucide-react-native/icons/mail'
import ShieldCheck from 'lucide-react-native/icons/shield-check'

import { t as text, useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { BRONTAVI_CONTACT_EMAIL as email, mailtoBrontaviSubject } from '@/core/support'
import { useBlockedIds } from '@/data/blocks'
import { links } from '@/platform/links'
import { InfoGroup, InfoRow, showDialog, withHaptic } from '@/ui'

import { countText } from '../blocked/countText'

export function HelpSection({ onOpenBlocked }: { onOpenBlocked: () => void }) {
  const { t } = useI18n()
  const blockedCount = useBlockedIds().size
  return (
    <InfoGroup title={t('profile.help.sectionTitle')}>
      <InfoRow
        icon={FileText}
        color="#8E8E93"
        hasWell
        title={t('profile.help.terms')}
        subtitle={t('profile.help.termsSubtitle')}
        onPress={withHaptic('selection', () => navigate('Terms'))}
      />
      <InfoRow
        icon={ShieldCheck}
        color="info"
        hasWell
        title={t('profile.help.privacy')}
        subtitle={t('profile.help.privacySubtitle')}
        onPress={withHaptic('selection', () => navigate('Terms', { initialScrollTo: 'privacy' }))}
      />
      <InfoRow
        icon={Mail}
        color="accent"
        hasWell
        title={t('profile.help.contact')}
        subtitle={t('profile.help.contactSubtitle', { email })}
        onPress={withHaptic('selection', writeToSupport)}
      />
      <InfoRow
        icon={Ban}
        color="danger"
        hasWell
        title={t('profile.blocked.listTitle')}
        subtitle={countText('list', blockedCount)}
        onPress={withHaptic('selection', onOpenBlocked)}
      />
    </InfoGroup>
  )
}

async function writeToSupport() {
  if (await links.open(mailtoBrontaviSubject(text('profile.help.mailSubject')))) return
  void showDialog({
    title: text('profile.help.noMailClientTitle'),
    text: text('profile.help.noMailClientBody', { email }),
  })
}
