import { LinearGradient } from 'expo-linear-gradient'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { backAndForth, Icon, LoopingView, Text, useTheme } from '@/ui'

const colors = {
  light: { tile: ['#6ee7b7', '#10b981', '#047857'], title: '#065f46', subtitle: 'rgba(4,120,87,0.85)' },
  dark: { tile: ['#34d399', '#059669', '#064e3b'], title: '#ecfdf5', subtitle: 'rgba(110,231,183,0.85)' },
} as const

const sizes = {
  regular: {
    badge: { maxWidth: 220, gap: 10 },
    tile: { width: 46, height: 52, borderRadius: 16 },
    icon: 24,
    title: { fontSize: 12, lineHeight: 15 },
    subtitle: { fontSize: 11, lineHeight: 15 },
  },
  compact: {
    badge: { maxWidth: 200, gap: 8 },
    tile: { width: 40, height: 46, borderRadius: 14 },
    icon: 20,
    title: { fontSize: 11, lineHeight: 14 },
    subtitle: { fontSize: 10, lineHeight: 13 },
  },
}

/** The badge of a listing whose land register entry has been checked. */
export function LegalVerifiedShieldBadge({ compact = false }: { compact?: boolean }) {
  const { t } = useI18n()
  const { tile, title, subtitle } = colors[useTheme().mode]
  const size = sizes[compact ? 'compact' : 'regular']
  return (
    <View accessible role="img" aria-label={t('offer.detail.legalVerified.a11y')} style={[styles.badge, size.badge]}>
      <LoopingView motion={float}>
        <LoopingView motion={sway}>
          <LoopingView
            motion={glow}
            style={[StyleSheet.absoluteFill, styles.halo, { borderRadius: size.tile.borderRadius }]}
          />
          <LinearGradient
            colors={tile}
            start={{ x: 0.15, y: 0 }}
            end={{ x: 0.85, y: 1 }}
            style={[styles.tile, size.tile]}
          >
            <View style={styles.highlight} />
            <Icon icon={ShieldCheck} size={size.icon} color="#ffffff" strokeWidth={2.5} />
          </LinearGradient>
        </LoopingView>
      </LoopingView>
      <View style={styles.caption}>
        <Text variant="badge" color={title} numberOfLines={2} style={[styles.title, size.title]}>
          {t('offer.detail.legalVerified.label')}
        </Text>
        <Text color={subtitle} numberOfLines={1} style={[styles.subtitle, size.subtitle]}>
          {t('offer.detail.legalVerified.sublabel')}
        </Text>
      </View>
    </View>
  )
}

const float = backAndForth(1800, { from: { transform: [{ translateY: 0 }] }, to: { transform: [{ translateY: -3 }] } })
const sway = backAndForth(4400, {
  from: { transform: [{ rotate: '0deg' }] },
  '50%': { transform: [{ rotate: '1.2deg' }] },
  to: { transform: [{ rotate: '-1.2deg' }] },
})
const glow = backAndForth(1600, { from: { opacity: 0.51 }, to: { opacity: 0.8 } })

const styles = StyleSheet.create({
  badge: { flexDirection: 'row', alignItems: 'center' },
  halo: { boxShadow: '0px 0px 8px 4px rgba(16,185,129,0.5)' },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.55)',
  },
  highlight: {
    position: 'absolute',
    top: 3,
    left: 6,
    right: 6,
    height: 8,
    borderRadius: 4,
    backgroundColor: 'rgba(255,255,255,0.28)',
  },
  caption: { flexShrink: 1 },
  title: { textTransform: 'uppercase' },
  subtitle: { fontWeight: '600' },
})
