import Flame from 'lucide-react-native/icons/flame'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { isAdministrator, isAgentRoleIdentity, isPartnerIdentity } from '@/core/roles'

import { Icon, type IconGlyph } from '../Icon'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'

export type EliteStatusBadgesProps = {
  /** The record of a user, or one that holds it. */
  subject: unknown
  compact?: boolean
}

type PillColors = { fill: string; border: string; text: string }

const administratorColors: PillColors = { fill: '#DC2626', border: '#DC2626', text: '#FFFFFF' }
const lightPartnerColors: PillColors = {
  fill: 'rgba(255,149,0,0.12)',
  border: 'rgba(255,149,0,0.5)',
  text: '#C96C00',
}
const darkPartnerColors: PillColors = { fill: 'rgba(255,149,0,0.2)', border: 'rgba(255,159,10,0.7)', text: '#FFB340' }

/** The roles of a user, beside the name. Draws nothing for a private person. */
export function EliteStatusBadges({ subject, compact = false }: EliteStatusBadgesProps) {
  const { isDark } = useTheme()
  const { t } = useI18n()
  const isAdmin = isAdministrator(subject)
  if (!isAdmin && !isPartnerIdentity(subject)) return null
  return (
    <View style={styles.row}>
      {isAdmin && (
        <Pill
          icon={Flame}
          title={t('offer.badges.administrator')}
          colors={administratorColors}
          compact={compact}
          isStrong
        />
      )}
      <Pill
        icon={ShieldCheck}
        title={t(isAgentRoleIdentity(subject) ? 'offer.badges.agent' : 'offer.badges.partner')}
        colors={isDark ? darkPartnerColors : lightPartnerColors}
        compact={compact}
      />
    </View>
  )
}

type PillProps = { icon: IconGlyph; title: string; colors: PillColors; compact: boolean; isStrong?: boolean }

function Pill({ icon, title, colors, compact, isStrong }: PillProps) {
  return (
    <View style={[styles.pill, { backgroundColor: colors.fill, borderColor: colors.border }]}>
      <Icon icon={icon} size={compact ? 11 : 12} color={colors.text} strokeWidth={2.5} />
      <Text
        variant="badge"
        color={colors.text}
        style={[styles.title, compact && styles.compact, isStrong && styles.strong]}
      >
        {title}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 999,
  },
  title: { textTransform: 'uppercase', letterSpacing: 0.3 },
  compact: { fontSize: 10, lineHeight: 13 },
  strong: { fontWeight: '900', letterSpacing: 0.8 },
})
