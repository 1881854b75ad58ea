import BadgeCheck from 'lucide-react-native/icons/badge-check'
import ChevronRight from 'lucide-react-native/icons/chevron-right'
import Trash from 'lucide-react-native/icons/trash-2'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Avatar, Card, Icon, IconButton, Pill, Text, type Theme, Touchable, useStyles, withHaptic } from '@/ui'

import { formatWarsawDate } from '../shared/warsawDate'
import { type AdminUser, presenceOf, roleLook } from './adminUser'
import { deleteUser, useIsBeingDeleted } from './deleteUser'
import { UserFacts } from './UserFacts'

type UserRowProps = { user: AdminUser; onOpen: (user: AdminUser) => void }

export const UserRow = memo(function UserRow({ user, onOpen }: UserRowProps) {
  const styles = useStyles(createStyles)
  const { name, email, phone, companyName, avatar, isVerified, isRadarOn, radarThreshold, offersCount } = user
  const { label, color } = presenceOf(user, Date.now())
  const role = roleLook(user)
  const signedInAt = formatWarsawDate(user.lastLoginAt, 'DD MMM, HH:mm')
  const open = withHaptic('selection', () => onOpen(user))
  return (
    <Card style={styles.card}>
      <Touchable onPress={open} pressedScale={0.985} style={styles.content}>
        <View style={styles.top}>
          <Avatar source={avatar} initials={(name || email || '?').charAt(0).toUpperCase()} />
          <View style={styles.texts}>
            <View style={styles.title}>
              <Text variant="strong" numberOfLines={1} style={styles.name}>
                {name || 'Użytkownik'}
              </Text>
              {isVerified && <Icon icon={BadgeCheck} size={16} color="success" />}
            </View>
            <Text variant="caption" numberOfLines={1}>
              {email}
            </Text>
            <Text variant="caption" numberOfLines={1}>
              {[phone || 'Brak telefonu', companyName].filter(Boolean).join(' · ')}
            </Text>
          </View>
        </View>
        <UserFacts
          facts={[
            { label: 'Oferty', value: offersCount, color: offersCount > 0 ? 'info' : undefined },
            {
              label: 'Radar',
              value: !isRadarOn ? 'OFF' : radarThreshold === null ? 'ON' : `${radarThreshold}%`,
              color: isRadarOn ? 'purple' : 'textMuted',
            },
            { label: 'Aktywność', value: label, color },
          ]}
        />
        <View style={styles.footer}>
          <Pill title={role.title} color={role.color} />
          <Text variant="caption" numberOfLines={2} style={styles.dates}>
            {`Od ${formatWarsawDate(user.createdAt, 'DD MMM YYYY') ?? '—'}${signedInAt ? ` · log. ${signedInAt}` : ''}`}
          </Text>
          <Icon icon={ChevronRight} size={18} color="textFaint" />
        </View>
      </Touchable>
      <IconButton
        icon={Trash}
        label={`Usuń: ${email || name}`}
        size={36}
        color="danger"
        disabled={useIsBeingDeleted(user)}
        onPress={() => void deleteUser(user)}
        style={styles.delete}
      />
    </Card>
  )
})

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    card: { padding: 0, marginBottom: space.small },
    content: { gap: 10, padding: space.medium },
    top: { flexDirection: 'row', alignItems: 'center', gap: space.medium, paddingRight: 36 },
    texts: { flex: 1 },
    title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    name: { flexShrink: 1 },
    footer: { flexDirection: 'row', alignItems: 'center', gap: space.small },
    dates: { flex: 1 },
    delete: { position: 'absolute', top: 6, right: 6 },
  })
