import Bell from 'lucide-react-native/icons/bell'
import House from 'lucide-react-native/icons/house'
import { useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { usePublicProfile } from '@/data/people'
import { pendingEmailOf } from '@/features/account'
import { AdminSection } from '@/features/admin'
import { usePersonTrail } from '@/listing-ui/person'
import { InfoGroup, InfoRow, type Theme, useInsets, useStyles, useTabBarInset } from '@/ui'

import { BlockedUsersSheet } from '../blocked/BlockedUsersSheet'
import { CurrencySection, LanguageSection, ThemeSection } from '../choices/Choices'
import { NotificationsSheet } from '../notifications/NotificationsSheet'
import { PasskeySection } from '../passkey/PasskeySection'
import { ToolsCard } from '../tools/ToolsCard'
import { type AccountSheet, AccountSheets } from './AccountSheets'
import { ContactSection } from './ContactSection'
import { HeaderCard } from './HeaderCard'
import { HelpSection } from './HelpSection'
import { OwnPublicProfile } from './OwnPublicProfile'
import { WaysOut } from './WaysOut'

type OpenSheet = AccountSheet | 'notifications' | 'blocked'

/** The signed-in user's own page. */
export function ProfilePage({ user, onManageListings }: { user: User; onManageListings: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const paddingBottom = useTabBarInset() + 16
  const [sheet, setSheet] = useState<OpenSheet | null>(null)
  const close = () => setSheet(null)
  const { data: ownProfile, error } = usePublicProfile(user.id, 'focused')
  const people = usePersonTrail()
  const openReviews = () => people.open(user.id)
  // An administrator may have changed the role, and another device the rest.
  useOnFocus(() => void useAuthStore.getState().refreshUser())

  const verify = () => {
    if (!user.isVerifiedPhone) setSheet('phone')
    else if (user.isEmailVerified && !pendingEmailOf(user)) openReviews()
    else setSheet('email')
  }

  return (
    <>
      <ScrollView
        scrollsToTop={false}
        showsVerticalScrollIndicator={false}
        style={styles.page}
        contentContainerStyle={[styles.content, { paddingTop: insets.top + 16, paddingBottom }]}
      >
        <HeaderCard
          user={user}
          ownProfile={ownProfile ?? (error ? null : undefined)}
          onEditName={() => setSheet('name')}
          onOpenReviews={openReviews}
          onVerify={verify}
        />
        <ToolsCard />
        <ContactSection user={user} onOpenPhone={() => setSheet('phone')} onOpenEmail={() => setSheet('email')} />
        <InfoGroup title={t('profile.properties.sectionTitle')}>
          <InfoRow
            icon={House}
            hasWell
            title={t('profile.properties.manageListings')}
            subtitle={t('profile.properties.manageSubtitle')}
            onPress={onManageListings}
          />
        </InfoGroup>
        <InfoGroup title={t('profile.notifications.sectionTitle')} footer={t('profile.notifications.sectionFooter')}>
          <InfoRow
            icon={Bell}
            color="danger"
            hasWell
            title={t('profile.notifications.listTitle')}
            subtitle={t('profile.notifications.listSubtitle')}
            onPress={() => setSheet('notifications')}
          />
        </InfoGroup>
        <PasskeySection user={user} />
        {isAdministrator(user) && <AdminSection />}
        <HelpSection onOpenBlocked={() => setSheet('blocked')} />
        <ThemeSection />
        <LanguageSection />
        <CurrencySection />
        <WaysOut onDeleteAccount={() => setSheet('delete')} />
      </ScrollView>
      <AccountSheets user={user} open={sheet} onClose={close} />
      <NotificationsSheet visible={sheet === 'notifications'} onClose={close} />
      <BlockedUsersSheet visible={sheet === 'blocked'} onClose={close} />
      <OwnPublicProfile trail={people} user={user} />
    </>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.background },
    content: {
      width: '100%',
      maxWidth: 600,
      alignSelf: 'center',
      paddingHorizontal: 16,
      gap: space.huge,
    },
  })
