import ChevronRight from 'lucide-react-native/icons/chevron-right'
import HandCoins from 'lucide-react-native/icons/hand-coins'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Sparkles from 'lucide-react-native/icons/sparkles'
import Star from 'lucide-react-native/icons/star'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn, FadeInDown } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { Button, Card, Icon, SignInButton, Text, type Theme, useStyles, useTheme, withAlpha, withHaptic } from '@/ui'

import { goldOf } from './looks'

const steps = [
  { name: 'findOffer', icon: Star },
  { name: 'sendProposal', icon: HandCoins },
  { name: 'negotiate', icon: ShieldCheck },
] as const

const slideIn = (delayMs: number) => FadeInDown.delay(delayMs).duration(420)

/** Shown to users without deals: what a deal room is, and how to get one. */
export function DealroomsEmptyState() {
  const { t } = useI18n()
  const gold = goldOf(useTheme())
  const styles = useStyles(createStyles)
  const isGuest = useAuthStore(state => state.user === null)
  const openRadar = withHaptic('medium', () => navigate('MainTabs', { screen: 'Radar' }))
  return (
    <Animated.View entering={FadeIn.duration(360)} style={styles.page}>
      <Animated.View entering={slideIn(0)} style={styles.halo}>
        <View style={styles.disc}>
          <Icon icon={HandCoins} size={36} color={gold.mark} />
        </View>
        <View style={styles.sparkUp}>
          <Icon icon={Sparkles} size={16} color={gold.mark} />
        </View>
        <View style={styles.sparkDown}>
          <Icon icon={Sparkles} size={12} color={gold.mark} />
        </View>
      </Animated.View>
      <Animated.View entering={slideIn(100)} style={styles.header}>
        <Text variant="overline" color={gold.ink}>
          {t('dealroom.empty.eyebrow')}
        </Text>
        <Text variant="display" align="center">
          {`${t('dealroom.empty.titleLine1')}\n${t('dealroom.empty.titleLine2')}`}
        </Text>
        <Text color="textMuted" align="center">
          {t('dealroom.empty.subtitle')}
        </Text>
        {isGuest && <SignInButton />}
      </Animated.View>
      {steps.map(({ name, icon }, index) => (
        <Animated.View key={name} entering={slideIn(200 + index * 110)}>
          <Card style={styles.step}>
            <Text variant="title" color={gold.ink}>
              {index + 1}
            </Text>
            <View style={styles.texts}>
              <View style={styles.title}>
                <Icon icon={icon} size={16} color={gold.mark} />
                <Text variant="strong" style={styles.texts}>
                  {t(`dealroom.empty.steps.${name}.title`)}
                </Text>
              </View>
              <Text variant="caption">{t(`dealroom.empty.steps.${name}.desc`)}</Text>
            </View>
          </Card>
        </Animated.View>
      ))}
      <Animated.View entering={slideIn(560)} style={styles.footer}>
        <Button title={t('dealroom.empty.cta')} icon={ChevronRight} color={gold.ground} onPress={openRadar} />
        <Text variant="caption" align="center">
          {t('dealroom.empty.footnote')}
        </Text>
      </Animated.View>
    </Animated.View>
  )
}

const createStyles = ({ isDark, space }: Theme) => {
  const halo = withAlpha(goldOf({ isDark }).mark, isDark ? 0.15 : 0.1)
  return StyleSheet.create({
    page: { gap: space.medium, paddingHorizontal: space.small, paddingTop: space.large },
    halo: { alignSelf: 'center', padding: 16, borderRadius: 60, backgroundColor: halo },
    disc: { padding: 20, borderRadius: 40, backgroundColor: halo },
    sparkUp: { position: 'absolute', top: 4, right: 6 },
    sparkDown: { position: 'absolute', bottom: 10, left: 8 },
    header: { alignItems: 'center', gap: space.small, marginBottom: space.small },
    step: { flexDirection: 'row', gap: space.large, alignItems: 'center' },
    texts: { flex: 1, gap: 2 },
    title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    footer: { gap: space.medium, marginTop: space.small },
  })
}
