import Map from 'lucide-react-native/icons/map'
import Maximize from 'lucide-react-native/icons/maximize-2'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Icon, lazyWithPreload, Photo, Text, type Theme, Touchable, useStyles } from '@/ui'

const PlanWindow = lazyWithPreload(async () => (await import('./PlanWindow')).PlanWindow)

/** A blurred look at the floor plan; a tap opens it. */
export function FloorPlanViewer({ imageUrl }: { imageUrl: string | null }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const [isOpen, setIsOpen] = useState(false)
  const move = (next: boolean) => () => {
    haptic(next ? 'medium' : 'light')
    setIsOpen(next)
  }
  return (
    <View style={styles.section}>
      <Text variant="overline">{t('offer.detail.floorPlan.sectionTitle')}</Text>
      {imageUrl === null ? (
        <View style={styles.empty}>
          <View style={styles.mapDisc}>
            <Icon icon={Map} size={18} color="textMuted" />
          </View>
          <View style={styles.texts}>
            <Text variant="strong">{t('offer.detail.floorPlan.emptyTitle')}</Text>
            <Text variant="caption">{t('offer.detail.floorPlan.emptySubtitle')}</Text>
          </View>
        </View>
      ) : (
        <Touchable label={t('offer.detail.floorPlan.enlarge')} onPress={move(true)} pressedScale={0.985}>
          <Photo source={imageUrl} blur={4} icon={Map} style={styles.plan} />
          <View style={styles.invitation}>
            <View style={styles.disc}>
              <Icon icon={Maximize} size={26} color="#ffffff" />
            </View>
            <Text variant="strong" color="#ffffff" style={styles.enlarge}>
              {t('offer.detail.floorPlan.enlarge')}
            </Text>
          </View>
        </Touchable>
      )}
      {imageUrl !== null && <PlanWindow visible={isOpen} onClose={move(false)} imageUrl={imageUrl} />}
    </View>
  )
}

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    section: { gap: 12 },
    empty: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      padding: 16,
      borderRadius: radius.huge,
      backgroundColor: colors.fill,
    },
    mapDisc: {
      width: 40,
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 20,
      backgroundColor: colors.fill,
    },
    texts: { flex: 1 },
    plan: { height: 180, borderRadius: 24, borderWidth: 1, borderColor: colors.border },
    invitation: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      borderRadius: 24,
      backgroundColor: 'rgba(0,0,0,0.25)',
    },
    disc: {
      width: 64,
      height: 64,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 32,
      backgroundColor: 'rgba(0,0,0,0.45)',
    },
    enlarge: { textShadowColor: 'rgba(0,0,0,0.6)', textShadowRadius: 4 },
  })
