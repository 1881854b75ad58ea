import DoorOpen from 'lucide-react-native/icons/door-open'
import FileText from 'lucide-react-native/icons/file-text'
import Gavel from 'lucide-react-native/icons/gavel'
import LogOut from 'lucide-react-native/icons/log-out'
import Mail from 'lucide-react-native/icons/mail'
import Pencil from 'lucide-react-native/icons/pencil'
import Phone from 'lucide-react-native/icons/phone'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Trash from 'lucide-react-native/icons/trash-2'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { pendingEmailOf } from '@/features/account'
import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { NO_PHONE } from '@/core/phone'
import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'
import { Avatar, IconButton, showDialog, Text, type Theme, useInsets, useStyles, useTabPageEnd } from '@/ui'

import { type AccountSheet, AccountSheets } from './AccountSheets'
import { LanguageChoice, ThemeChoice } from './Choices'
import { ProfileCard, ProfileRow } from './ProfileCard'

export function ProfilePage({ user }: { user: User }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const paddingBottom = useTabPageEnd() + 16
  const [sheet, setSheet] = useState<AccountSheet | null>(null)
  const isEmailOpen = !user.isEmailVerified || pendingEmailOf(user) !== null
  const phone = user.phone === NO_PHONE ? t('profile.contact.noNumber') : user.phone
  const statusOf = (isConfirmed: boolean) =>
    t(isConfirmed ? 'profile.contact.confirmed' : 'profile.contact.unconfirmed')

  const signOut = () =>
    void showDialog({
      title: t('profile.session.logoutConfirmTitle'),
      text: t('profile.session.logoutConfirmBody'),
      buttons: [
        { text: t('common.cancel'), style: 'cancel' },
        {
          text: t('profile.session.logoutAction'),
          style: 'destructive',
          onPress: () => void useAuthStore.getState().logout(),
        },
      ],
    })

  return (
    <>
      <ScrollView
        style={styles.page}
        contentContainerStyle={[styles.content, { paddingTop: insets.top + 24, paddingBottom }]}
      >
        <View style={styles.header}>
          <Avatar source={user.avatar} size={64} />
          <Text variant="title" numberOfLines={2} style={styles.name}>
            {`${user.firstName} ${user.lastName}`.trim()}
          </Text>
          <IconButton
            icon={Pencil}
            kind="quiet"
            size={40}
            label={t('profile.header.editNameA11y')}
            onPress={() => setSheet('name')}
          />
        </View>
        <ProfileCard title={t('profile.contact.sectionTitle')}>
          <ProfileRow
            icon={Phone}
            color="success"
            title={t('profile.contact.phone')}
            subtitle={`${phone} · ${statusOf(user.isVerifiedPhone)}`}
            onPress={user.isVerifiedPhone ? undefined : () => setSheet('phone')}
          />
          <ProfileRow
            icon={Mail}
            color="info"
            title={t('profile.contact.email')}
            subtitle={`${user.email} · ${statusOf(!isEmailOpen)}`}
            onPress={isEmailOpen ? () => setSheet('email') : undefined}
          />
        </ProfileCard>
        <ProfileCard>
          <ProfileRow
            icon={DoorOpen}
            color="warning"
            title={t('openHouse.hub.title')}
            onPress={() => navigate('OpenHouseHub')}
          />
          <ProfileRow
            icon={Gavel}
            color="purple"
            title={t('auction.hub.title')}
            onPress={() => navigate('AuctionHub')}
          />
        </ProfileCard>
        <ProfileCard title={t('profile.appearance.sectionTitle')}>
          <ThemeChoice />
        </ProfileCard>
        <ProfileCard title={t('profile.language.sectionTitle')}>
          <LanguageChoice />
        </ProfileCard>
        <ProfileCard title={t('profile.help.sectionTitle')}>
          <ProfileRow
            icon={FileText}
            color="textMuted"
            title={t('profile.help.terms')}
            onPress={() => navigate('Terms')}
          />
          <ProfileRow
            icon={ShieldCheck}
            color="textMuted"
            title={t('profile.help.privacy')}
            onPress={() => navigate('Terms', { initialScrollTo: 'privacy' })}
          />
        </ProfileCard>
        {/* Rows, whose words begin at the left: the add button covers the middle of what lies at its height. */}
        <ProfileCard>
          <ProfileRow icon={LogOut} color="danger" title={t('profile.session.logout')} onPress={signOut} />
          <ProfileRow
            icon={Trash}
            color="textMuted"
            title={t('profile.session.deleteAccountA11y')}
            onPress={() => setSheet('delete')}
          />
        </ProfileCard>
      </ScrollView>
      <AccountSheets user={user} open={sheet} onClose={() => setSheet(null)} />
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
      paddingHorizontal: 20,
      gap: space.huge,
    },
    header: { flexDirection: 'row', alignItems: 'center', gap: space.large },
    name: { flex: 1, minWidth: 0 },
  })
