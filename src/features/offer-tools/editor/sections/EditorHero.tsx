import Pencil from 'lucide-react-native/icons/pencil'
import Sparkles from 'lucide-react-native/icons/sparkles'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Card, Icon, LoopingView, Text, type Theme, useStyles } from '@/ui'

export function EditorHero() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <Card style={styles.card}>
      <View>
        <LoopingView motion={breathe} style={styles.disc}>
          <Icon icon={Pencil} size={24} color="accent" />
        </LoopingView>
        <LoopingView motion={twinkle} style={styles.sparkle}>
          <Icon icon={Sparkles} size={16} color="warning" />
        </LoopingView>
      </View>
      <View style={styles.texts}>
        <Text variant="overline">{t('offer.edit.hero.eyebrow')}</Text>
        <Text variant="heading">{t('offer.edit.hero.title')}</Text>
        <Text variant="caption">{t('offer.edit.hero.subtitle')}</Text>
      </View>
    </Card>
  )
}

const breathe = {
  animationName: { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.08 }] } },
  animationDuration: 1200,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-out',
} as const

const dim = { opacity: 0, transform: [{ scale: 0.7 }] }

/** A pause before and after each twinkle. */
const twinkle = {
  animationName: {
    '0%': dim,
    '14%': dim,
    '45%': { opacity: 0.85, transform: [{ scale: 1.2 }] },
    '76%': dim,
    '100%': dim,
  },
  animationDuration: 2900,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-out',
} as const

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    card: { flexDirection: 'row', alignItems: 'center', gap: space.large },
    disc: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 52,
      height: 52,
      borderRadius: 26,
      backgroundColor: colors.accentSoft,
    },
    sparkle: { position: 'absolute', top: -5, right: -5 },
    texts: { flex: 1, gap: 2 },
  })
