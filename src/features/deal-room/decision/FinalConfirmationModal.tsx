import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useLostBookings } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import { Button, Card, LoopingView, Sheet, Text, withHaptic } from '@/ui'

import { Acknowledgement } from '../dialogs/Acknowledgement'
import { DialogFooter } from '../dialogs/DialogFooter'
import { useSendAction } from '../dialogs/useSendAction'
import { AgreedPrice, formatAgreedPrice, nameOfBuyer } from './AgreedPrice'
import { closeSale } from './closeSale'
import { glow } from './motions'
import { GOLD } from './OwnerFinalDecisionCta'

type FinalConfirmationModalProps = {
  visible: boolean
  onClose: () => void
  dealId: number
  /** Id of the buyer's acceptance; without it there is nothing to decide on. */
  bidId: number | null
  amount: number
  offerId: number | null
  /** The buyer's name, or empty. */
  buyerLabel: string
}

/**
 * The owner's final decision on a price that the buyer has accepted. While it is being sent the dialog stays open, even
 * if the chat shows the decision before the response arrives.
 */
export function FinalConfirmationModal(props: FinalConfirmationModalProps) {
  const { visible, onClose, dealId, bidId, amount, offerId, buyerLabel } = props
  const { t } = useI18n()
  const [step, setStep] = useState<'idle' | 'confirming' | 'rejecting'>('idle')
  const [isUnderstood, setIsUnderstood] = useState(false)
  const refusal = t('dealroom.finalConfirm.errors.saveFailed')
  const { isSending, send, ...sending } = useSendAction({ dealId, refusal, onClose })
  const losses = useLostBookings(offerId, dealId)
  const error = bidId === null ? t('dealroom.finalConfirm.errors.missingData') : sending.error
  const price = formatAgreedPrice(amount)

  const moveTo = (next: typeof step) => withHaptic('selection', () => setStep(next))
  const decide = (decision: 'ACCEPT' | 'REJECT') => () => {
    haptic('medium')
    const isSold = decision === 'ACCEPT'
    const message = isSold
      ? t('dealroom.finalConfirm.acceptMessage', { amount: price })
      : t('dealroom.finalConfirm.rejectMessage')
    void send({ type: 'BID_RESPOND', bidId: bidId!, decision, message }, async owner => {
      haptic(isSold ? 'success' : 'warning')
      const note = t('dealroom.finalConfirm.acceptChatNote', { amount: price })
      if (isSold) await closeSale({ dealId, offerId, note, owner })
    })
  }
  const back = { title: t('common.back'), onPress: () => setStep('idle') }
  const footers = {
    idle: (
      <View style={styles.ways}>
        <Button title={t('dealroom.finalConfirm.confirm')} color="success" onPress={moveTo('confirming')} />
        <Button title={t('dealroom.finalConfirm.reject')} kind="soft" color="danger" onPress={moveTo('rejecting')} />
      </View>
    ),
    confirming: (
      <DialogFooter
        error={error}
        isSending={isSending}
        way={back}
        action={{
          title: t('dealroom.finalConfirm.closeSale'),
          color: 'success',
          disabled: !isUnderstood || bidId === null,
          onPress: decide('ACCEPT'),
        }}
      />
    ),
    rejecting: (
      <DialogFooter
        error={error}
        isSending={isSending}
        way={back}
        action={{
          title: t('dealroom.finalConfirm.backToNegotiation'),
          disabled: bidId === null,
          onPress: decide('REJECT'),
        }}
      />
    ),
  }
  return (
    <Sheet
      isOpen={visible || isSending}
      onClose={onClose}
      title={t('dealroom.chat.priceDialog')}
      subtitle="DEALROOM"
      footer={footers[step]}
    >
      <View style={styles.price}>
        <LoopingView motion={pulse} style={styles.halo} />
        <Text variant="badge" color={GOLD} align="center">
          {t('dealroom.finalConfirm.eyebrow')}
        </Text>
        <AgreedPrice amount={amount} buyerName={buyerLabel} />
        <Text variant="caption" align="center">
          {t('dealroom.finalConfirm.priceSub')}
        </Text>
      </View>
      <Text variant="heading" align="center">
        {t('dealroom.finalConfirm.question')}
      </Text>
      {step === 'confirming' && (
        <>
          <Card>
            <Text variant="strong">{t('dealroom.finalConfirm.consequenceTitle')}</Text>
            <Text variant="caption">{t('dealroom.finalConfirm.consequences.line1')}</Text>
            <Text variant="caption">{t('dealroom.finalConfirm.consequences.line2')}</Text>
            {losses !== '' && <Text variant="caption">{losses}</Text>}
          </Card>
          <Acknowledgement text={t('dealroom.finalConfirm.ack')} isGiven={isUnderstood} onChange={setIsUnderstood} />
        </>
      )}
      {step === 'rejecting' && (
        <Card>
          <Text variant="strong">{t('dealroom.finalConfirm.rejectInfoTitle')}</Text>
          <Text variant="caption">{t('dealroom.finalConfirm.rejectInfoBody', { name: nameOfBuyer(buyerLabel) })}</Text>
        </Card>
      )}
    </Sheet>
  )
}

const pulse = glow({ opacity: 0.25, scale: 0.98 }, { opacity: 0.9, scale: 1.04 }, 1400)

const styles = StyleSheet.create({
  ways: { gap: 12 },
  price: { gap: 4, margin: 8, padding: 16 },
  halo: {
    ...StyleSheet.absoluteFill,
    borderRadius: 20,
    backgroundColor: 'rgba(255,197,61,0.14)',
    boxShadow: `0px 0px 24px ${GOLD}66`,
  },
})
