import Briefcase from 'lucide-react-native/icons/briefcase'
import User from 'lucide-react-native/icons/user-round'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { isAgencyUser, type Person } from '@/domain/profiles'
import { Photo, Text } from '@/ui'
import { EliteStatusBadges } from '@/ui/badges'

type ProfilePublicHeaderProps = {
  user: Partial<Person>
  idLabel?: string
  /** On the corner of the picture. */
  mark?: ReactNode
}

/** Photo, name and roles of the person in a public profile. */
export function ProfilePublicHeader({ user, idLabel, mark }: ProfilePublicHeaderProps) {
  const { t } = useI18n()
  const agencyName = isAgencyUser(user) && user.companyName
  return (
    <View style={styles.row}>
      <View>
        <Photo source={user.image} icon={agencyName ? Briefcase : User} style={styles.picture} />
        {mark !== undefined && <View style={styles.mark}>{mark}</View>}
      </View>
      <View style={styles.column}>
        <Text variant="title" numberOfLines={2}>
          {user.name || t('profile.publicProfile.userFallback')}
        </Text>
        {Boolean(agencyName) && (
          <Text variant="label" color="textMuted" numberOfLines={2}>
            {agencyName}
          </Text>
        )}
        <EliteStatusBadges subject={user} compact />
        {Boolean(idLabel) && (
          <Text variant="caption" numberOfLines={1}>
            {idLabel}
          </Text>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: 64, height: 64, borderRadius: 18 },
  mark: { position: 'absolute', right: -6, bottom: -6 },
  column: { flex: 1, gap: 4 },
})
