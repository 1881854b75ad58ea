import Eye from 'lucide-react-native/icons/eye'
import EyeOff from 'lucide-react-native/icons/eye-off'
import MapPin from 'lucide-react-native/icons/map-pin'
import Navigation from 'lucide-react-native/icons/navigation'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { firstFilled, readText } from '@/core/read'
import { publicStreet } from '@/domain/listing'
import { formatOfferLocationLine } from '@/domain/places'
import { NumberInTexts } from '@/listing-ui/place'
import { Icon, LoopingView, Pill, Text, type Theme, useStyles } from '@/ui'

import { useEditorState } from '../editor'
import { linesToCheck } from '../linesToCheck'

const texts = 'offer.edit.location'
const HOUSE_NUMBER = /\d+\s?[a-z]?(?:[-/]\d+[a-z]?)?\s*$/i

/** The address as buyers see it. */
export function LocationPreview({ isExact }: { isExact: boolean }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const offer = useEditorState(state => state.offer)
  const lines = useEditorState(state => Object.values(linesToCheck(state)).filter(Boolean).join('\n'))
  const address = readText(firstFilled(offer.street, offer.addressStreet))
  const localityCountryCode = readText(offer.localityCountryCode)
  const street = isExact ? address : publicStreet({ street: address, isExactLocation: false, localityCountryCode })
  return (
    <View style={styles.preview}>
      <View style={styles.top}>
        <Pill
          title={t(isExact ? `${texts}.badgeFull` : `${texts}.badgeStreet`)}
          icon={isExact ? Eye : EyeOff}
          color={isExact ? 'info' : 'success'}
        />
        <Text variant="overline" align="right" style={styles.eyebrow}>
          {t(`${texts}.previewEyebrow`)}
        </Text>
      </View>
      <Animated.View key={String(isExact)} style={[styles.address, fadeIn]}>
        <Icon icon={MapPin} size={17} color="textMuted" />
        <View style={styles.lines}>
          <Text variant="strong" numberOfLines={2}>
            {formatOfferLocationLine({ ...offer, street, isExactLocation: isExact })}
          </Text>
          <AddressHint street={street} isExact={isExact} />
          <NumberInTexts lines={lines} />
        </View>
      </Animated.View>
      <Sketch isExact={isExact} />
    </View>
  )
}

function AddressHint({ street, isExact }: { street: string; isExact: boolean }) {
  const { t } = useI18n()
  if (!street) return <Text variant="caption">{t(`${texts}.noStreet`)}</Text>
  if (isExact) {
    const number = HOUSE_NUMBER.exec(street)?.[0].trim() ?? '—'
    return <Text variant="caption">{t(`${texts}.numberVisible`, { number })}</Text>
  }
  return (
    <Text variant="caption">
      {t(`${texts}.numberHiddenPrefix`)}{' '}
      <Text color="warning" style={{ fontWeight: '700' }}>
        {t(`${texts}.numberHiddenBold`)}
      </Text>
      {'. '}
      {t(`${texts}.numberHiddenSuffix`, { street })}
    </Text>
  )
}

const LINES = ['14%', '28%', '42%', '56%', '70%', '84%'] as const

/** A schematic map: a pin, or a disc that hides the house. */
function Sketch({ isExact }: { isExact: boolean }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View style={styles.sketch}>
      {LINES.map(place => (
        <View key={place} style={[styles.across, { top: place }]} />
      ))}
      {LINES.map(place => (
        <View key={place} style={[styles.down, { left: place }]} />
      ))}
      <LoopingView
        key={String(isExact)}
        motion={isExact ? spread : breathe}
        style={isExact ? styles.halo : styles.area}
      />
      <View style={[styles.pin, isExact && styles.exactPin]}>
        <Icon icon={isExact ? MapPin : Navigation} size={isExact ? 20 : 15} color="#ffffff" />
      </View>
      <View style={styles.legend}>
        <Text variant="badge">{t(isExact ? `${texts}.mapPinExact` : `${texts}.mapAreaApprox`)}</Text>
        <Text variant="caption" style={styles.legendText}>
          {t(isExact ? `${texts}.mapHintExact` : `${texts}.mapHintCircle`)}
        </Text>
      </View>
    </View>
  )
}

const fadeIn = { animationName: { from: { opacity: 0.35 }, to: { opacity: 1 } }, animationDuration: 260 } as const

const pulse = {
  animationDuration: 1400,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-out',
} as const

const spread = {
  ...pulse,
  animationName: {
    from: { opacity: 0.55, transform: [{ scale: 0.8 }] },
    to: { opacity: 0, transform: [{ scale: 1.5 }] },
  },
} as const

const breathe = {
  ...pulse,
  animationName: { from: { transform: [{ scale: 0.92 }] }, to: { transform: [{ scale: 1.06 }] } },
} as const

const createStyles = ({ colors, space, radius, isDark }: Theme) =>
  StyleSheet.create({
    preview: { gap: space.medium, padding: space.large },
    top: { flexDirection: 'row', alignItems: 'center', gap: space.small },
    eyebrow: { flex: 1, fontSize: 10, lineHeight: 13 },
    address: { flexDirection: 'row', gap: space.small },
    lines: { flex: 1, gap: 2 },
    sketch: {
      alignItems: 'center',
      justifyContent: 'center',
      height: 190,
      paddingBottom: 50,
      borderRadius: radius.large,
      backgroundColor: isDark ? '#24262b' : '#eef1f4',
      overflow: 'hidden',
    },
    across: { position: 'absolute', left: 0, right: 0, height: 1, backgroundColor: colors.border },
    down: { position: 'absolute', top: 0, bottom: 0, width: 1, backgroundColor: colors.border },
    halo: { position: 'absolute', top: 52, width: 36, height: 36, borderRadius: 18, backgroundColor: colors.info },
    area: {
      position: 'absolute',
      top: 15,
      width: 110,
      height: 110,
      borderRadius: 55,
      borderWidth: 1.5,
      borderColor: colors.success,
      backgroundColor: colors.successSoft,
    },
    pin: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 28,
      height: 28,
      borderRadius: 14,
      backgroundColor: colors.success,
    },
    exactPin: { width: 34, height: 34, borderRadius: 17, backgroundColor: colors.info },
    legend: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      paddingVertical: 6,
      paddingHorizontal: space.medium,
      backgroundColor: colors.glass,
    },
    legendText: { fontSize: 12, lineHeight: 15 },
  })
