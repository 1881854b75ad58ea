import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { type TextKey, useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { isMessageFromUser, type NegotiationHistoryEntry } from '@/domain/deals'
import { Text, type Theme, useStyles, useTheme } from '@/ui'

import { useNegotiationState } from './useNegotiationState'

/** Remind the buyer of the price and the date that were proposed or agreed on. */
export function MemoryBoxes() {
  const { t } = useI18n()
  const state = useNegotiationState()
  const price = state?.presentation.priceNegotiation
  return (
    <>
      {state?.latestAppointment && <AppointmentBox entry={state.latestAppointment} />}
      {price && <MemoryBox {...price} label={t('offer.detail.negotiation.priceLabel')} />}
    </>
  )
}

function AppointmentBox({ entry }: { entry: NegotiationHistoryEntry }) {
  const { t, locale } = useI18n()
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const label = t('offer.detail.negotiation.appointmentLabel')
  if (entry.action === 'ACCEPTED') {
    const date = formatDate(entry.proposedDate, 'dayAndTime', locale) ?? '-'
    return (
      <MemoryBox
        tone="confirmed"
        label={label}
        title={t('offer.detail.negotiation.appointmentConfirmedTitle')}
        body={t('offer.detail.negotiation.appointmentConfirmedBody', { date })}
      />
    )
  }
  return (
    <MemoryBox
      tone="pending"
      label={label}
      title={t('offer.detail.negotiation.appointmentPendingTitle')}
      body={
        isMessageFromUser(entry, viewerId)
          ? t('offer.detail.negotiation.appointmentWaitingBody')
          : t('offer.detail.negotiation.appointmentOwnerAction', { action: t(getDealActionLabel(entry.action)) })
      }
    />
  )
}

const actionLabels = new Map<string, TextKey>([
  ['ACCEPTED', 'offer.shared.dealActions.accepted'],
  ['REJECTED', 'offer.shared.dealActions.rejected'],
  ['DECLINED', 'offer.shared.dealActions.rejected'],
  ['COUNTERED', 'offer.shared.dealActions.countered'],
])

const getDealActionLabel = (action: string): TextKey => actionLabels.get(action) ?? 'offer.shared.dealActions.proposed'

const tones = {
  finalized: { ground: 'infoSoft', ink: 'info' },
  confirmed: { ground: 'successSoft', ink: 'success' },
  pending: { ground: 'warningSoft', ink: 'warning' },
} as const

type MemoryBoxProps = { tone: keyof typeof tones; label: string; title: string; body: string }

function MemoryBox({ tone, label, title, body }: MemoryBoxProps) {
  const { colors } = useTheme()
  const styles = useStyles(createStyles)
  const { ground, ink } = tones[tone]
  return (
    <View style={[styles.box, { backgroundColor: colors[ground] }]}>
      <Text variant="badge" color={ink}>
        {label}
      </Text>
      <Text variant="strong">{title}</Text>
      <Text variant="caption" color="text">
        {body}
      </Text>
    </View>
  )
}

const createStyles = ({ radius }: Theme) =>
  StyleSheet.create({ box: { gap: 4, padding: 16, borderRadius: radius.huge } })
