import ChevronRight from 'lucide-react-native/icons/chevron-right'
import Pencil from 'lucide-react-native/icons/pencil'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { StyleSheet, View } from 'react-native'

import { plural, useI18n } from '@/core/i18n'
import { getDeviceRegionCountry } from '@/core/phone'
import { isAdministrator } from '@/core/roles'
import { type User } from '@/core/user'
import { toUpperText } from '@/core/values'
import { resolveMediaUrl } from '@/domain/mediaUrl'
import { buildReviewsDistribution, missingVerifications, type PublicProfile } from '@/domain/profiles'
import {
  Avatar,
  Card,
  Icon,
  IconButton,
  Pill,
  type PillProps,
  Spinner,
  Stars,
  Text,
  type Theme,
  Touchable,
  useStyles,
  withHaptic,
} from '@/ui'
import { EliteStatusBadges } from '@/ui/badges'
import { UserRegionFlag } from '@/ui/flags'

import { useAvatarChange } from './useAvatarChange'

type HeaderCardProps = {
  user: User
  /** The user's public profile; undefined while it loads, null if that has failed. */
  ownProfile: PublicProfile | null | undefined
  onEditName: () => void
  /** Opens the user's public profile. */
  onOpenReviews: () => void
  /** Opens the next missing confirmation; if none is missing, the public profile. */
  onVerify: () => void
}

/** Name, picture and reviews of the signed-in user. */
export function HeaderCard({ user, ownProfile, onEditName, onOpenReviews, onVerify }: HeaderCardProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isLocked = user.profileNameLocked
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <Picture user={user} />
        <View style={styles.column}>
          <View style={styles.nameRow}>
            <Text variant="title" numberOfLines={2} style={styles.name}>
              {`${user.firstName || user.email} ${user.lastName}`.trim()}
            </Text>
            <IconButton
              icon={Pencil}
              size={isLocked ? 26 : 32}
              color={isLocked ? 'textFaint' : 'info'}
              label={t(isLocked ? 'profile.header.nameLockedA11y' : 'profile.header.editNameA11y')}
              onPress={withHaptic('selection', onEditName)}
            />
          </View>
          <EliteStatusBadges subject={user} compact />
          {ownProfile !== null && <Rating profile={ownProfile} onPress={onOpenReviews} />}
          <Text variant="caption" numberOfLines={1}>
            {t(roleText(user))}
          </Text>
          <Text variant="caption" color="textFaint" numberOfLines={1}>
            {t('profile.header.userId', { id: user.id })}
          </Text>
        </View>
      </View>
      <VerificationBadge user={user} onPress={onVerify} />
    </Card>
  )
}

function roleText(user: User) {
  if (isAdministrator(user)) return 'profile.header.roleAdmin'
  return toUpperText(user.role) === 'AGENT' ? 'profile.header.roleAgent' : 'profile.header.rolePrivate'
}

function Picture({ user }: { user: User }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { isBusy, run } = useAvatarChange()
  return (
    <View style={styles.frame}>
      <Touchable aria-busy={isBusy} onPress={run} hitSlop={6} style={styles.picture}>
        <Avatar source={resolveMediaUrl(user.avatar)} size={PICTURE} />
        <View style={styles.edit}>
          <Text allowFontScaling={false} variant="badge" color="#ffffff" align="center" style={styles.editText}>
            {t('profile.header.editAvatar')}
          </Text>
        </View>
        {isBusy && (
          <View style={styles.busy}>
            <Spinner color="#ffffff" />
          </View>
        )}
      </Touchable>
      <View style={styles.flag} pointerEvents="none">
        <UserRegionFlag phone={user.phone} fallbackIso={getDeviceRegionCountry()} size={22} />
      </View>
    </View>
  )
}

function Rating({ profile, onPress }: { profile: PublicProfile | undefined; onPress: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const { averageRating, totalReviews } = buildReviewsDistribution(profile?.reviews)
  const summary = t(plural(totalReviews, countTexts), {
    rating: (Math.round(averageRating * 10) / 10).toFixed(1),
    count: totalReviews,
  })
  return (
    <Touchable onPress={onPress} hitSlop={10} style={styles.rating}>
      <Stars rating={averageRating} size={14} />
      <View style={styles.reviews}>
        <Text variant="caption">{profile === undefined ? t('profile.header.reviewsLoading') : summary}</Text>
        <Icon icon={ChevronRight} size={14} color="textFaint" />
      </View>
    </Touchable>
  )
}

const countTexts = {
  one: 'profile.header.reviewsMetaOne',
  few: 'profile.header.reviewsMetaFew',
  many: 'profile.header.reviewsMetaMany',
} as const

function VerificationBadge({ user, onPress }: { user: User; onPress: () => void }) {
  const { t } = useI18n()
  const missing = missingVerifications(user)
  const pulse = { scale: 1.05, ms: 1500 }
  const looks: PillProps[] = [
    { title: t('profile.verification.complete'), color: 'accent', icon: ShieldCheck },
    {
      title: t(missing[0] === 'email' ? 'profile.verification.noEmail' : 'profile.verification.noPhone'),
      color: 'warning',
      hasDot: true,
      pulse,
    },
    { title: t('profile.verification.none'), color: 'danger', hasDot: true, pulse },
  ]
  return <Pill {...looks[missing.length]!} onPress={withHaptic('medium', onPress)} />
}

const PICTURE = 68

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    card: { gap: space.medium },
    row: { flexDirection: 'row', gap: space.large },
    column: { flex: 1, minWidth: 0, gap: 3 },
    nameRow: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
    name: { flexShrink: 1, minWidth: 0, fontSize: 20, lineHeight: 25 },
    // On small phones the count goes under the stars.
    rating: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, paddingVertical: 3 },
    reviews: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    frame: { alignSelf: 'flex-start' },
    picture: { width: PICTURE, height: PICTURE, borderRadius: PICTURE / 2, overflow: 'hidden' },
    edit: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingBottom: 4, backgroundColor: 'rgba(0,0,0,0.55)' },
    editText: { fontSize: 8, lineHeight: 14 },
    busy: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.backdrop,
    },
    flag: { position: 'absolute', right: -14, bottom: -12 },
  })
