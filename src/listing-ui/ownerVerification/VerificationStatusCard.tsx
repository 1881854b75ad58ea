import Send from 'lucide-react-native/icons/send'
import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import {
  getLegalVerificationStatusLabel,
  getRejectionReasonLabel,
  type LegalVerificationView,
} from '@/domain/verification'
import { Button, Icon, Spinner, Text, type Theme, useStyles, useTheme } from '@/ui'

import { getOwnerHelperText, getPaletteFor } from './statusLook'

type VerificationStatusCardProps = {
  view: LegalVerificationView
  isLoading?: boolean
  /** Called when the owner wants to send a request, or to correct the last one. */
  onRequest: () => void
}

/** The state of a listing's land register check, as shown to its owner. */
export function VerificationStatusCard({ view, isLoading = false, onRequest }: VerificationStatusCardProps) {
  const { t } = useI18n()
  const { isDark } = useTheme()
  const styles = useStyles(createStyles)
  const palette = getPaletteFor(view.status, isDark)
  const colors = { borderColor: palette.border, backgroundColor: palette.background }
  if (isLoading) {
    return (
      <View style={[styles.card, styles.row, colors]}>
        <Spinner color={palette.accent} />
        <Text variant="label" color="textMuted">
          {t('offer.verification.card.loading')}
        </Text>
      </View>
    )
  }
  return (
    <View style={[styles.card, colors]}>
      <View style={styles.row}>
        <View style={[styles.icon, { backgroundColor: palette.iconBackground }]}>
          <Icon icon={palette.icon} size={22} color={palette.accent} />
        </View>
        <View style={styles.texts}>
          <Text variant="heading">{getLegalVerificationStatusLabel(view.status)}</Text>
          <Text variant="caption" numberOfLines={4}>
            {getOwnerHelperText(view, formatDate(view.submittedAt, 'longDay'), formatDate(view.reviewedAt, 'longDay'))}
          </Text>
        </View>
      </View>
      {view.status === 'REJECTED' && view.rejection && <Rejection {...view.rejection} />}
      {palette.callToAction && (
        <Button title={t(palette.callToAction)} icon={Send} color={palette.accent} onPress={onRequest} />
      )}
    </View>
  )
}

function Rejection({ reasonCode, reasonText }: NonNullable<LegalVerificationView['rejection']>) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View style={styles.rejection}>
      <Text variant="overline">{t('offer.verification.card.reason')}</Text>
      <Text variant="label">{getRejectionReasonLabel(reasonCode)}</Text>
      {reasonText && <Text variant="caption" color="text">{`„${reasonText}”`}</Text>}
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    card: { gap: space.medium, padding: space.large, borderWidth: 1, borderRadius: radius.huge },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
    texts: { flex: 1, gap: 2 },
    rejection: {
      gap: space.tiny,
      padding: space.medium,
      borderRadius: radius.medium,
      backgroundColor: colors.dangerSoft,
    },
  })
