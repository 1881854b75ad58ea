import Handshake from 'lucide-react-native/icons/handshake'
import Lock from 'lucide-react-native/icons/lock'

import { useI18n } from '@/core/i18n'
import { formatPlnAmount } from '@/domain/money'
import { Banner, Pill, Sheet, TextField, ThemeProvider } from '@/ui'

import { DialogFooter } from '../dialogs/DialogFooter'
import { Timeline } from '../dialogs/Timeline'
import { WaitingBox } from '../dialogs/WaitingBox'
import { AmountSection } from './AmountSection'
import { FinalizeDialog } from './FinalizeDialog'
import { type BidFormProps, useBidForm } from './useBidForm'

export type BidActionModalProps = BidFormProps & { visible: boolean }

/** Dialog for a price: a first proposal, or the answer to one. Closing it discards its state. */
export const BidActionModal = ({ visible, ...form }: BidActionModalProps) =>
  visible && (
    <ThemeProvider mode="dark">
      <BidForm {...form} />
    </ThemeProvider>
  )

function BidForm(props: BidFormProps) {
  const { t } = useI18n()
  const { onClose, mode } = props
  const form = useBidForm(props)
  const { isLocked, isWaiting, latest, offered, isSending, history } = form
  const isDisabled = isLocked || isSending
  return (
    <>
      <Sheet
        isOpen
        onClose={onClose}
        title={props.title || t('dealroom.bid.defaultTitle')}
        subtitle="DEALROOM"
        footer={
          <DialogFooter
            error={form.error}
            isSending={isSending}
            way={{ title: t('common.cancel'), onPress: onClose }}
            action={{ title: t('dealroom.bid.send'), disabled: !form.canSend, onPress: form.submit }}
          />
        }
      >
        {isLocked && (
          <>
            <Banner tone="success" icon={Lock} title={t('dealroom.bid.lockedTitle')} />
            <Pill title={t('dealroom.bid.dealSealed')} color="success" size="large" />
          </>
        )}
        {isWaiting && (
          <WaitingBox
            title={t('dealroom.bid.waitingTitle')}
            text={t('dealroom.bid.waitingSub')}
            label={t('dealroom.bid.lastOfferLabel')}
            value={formatPlnAmount(latest!.amount)}
          />
        )}
        {form.isAccepted && !form.isListingOwner && !isLocked && !isWaiting && offered > 0 && (
          <Banner
            tone="info"
            icon={Handshake}
            title={t('dealroom.bid.handoffTitle', { amount: formatPlnAmount(offered) })}
          >
            {t('dealroom.bid.handoffSub')}
          </Banner>
        )}
        <Timeline
          title={t('dealroom.bid.timelineTitle')}
          rows={history.map(({ action, amount }) => ({
            label: t(`dealroom.bid.timeline.${steps[action as keyof typeof steps] ?? 'proposed'}`),
            value: formatPlnAmount(amount),
          }))}
        />
        {form.asksForAmount && <AmountSection form={form} hasFinancing={mode === 'create'} disabled={isDisabled} />}
        <TextField
          label={t('dealroom.bid.messageLabel')}
          placeholder={t('dealroom.bid.messagePlaceholder')}
          value={form.comment}
          onChangeText={form.setComment}
          disabled={isDisabled}
          multiline
          rows={3}
        />
      </Sheet>
      <FinalizeDialog
        isOpen={form.isFinalizing}
        amount={offered}
        buyerName={props.buyerName ?? ''}
        offerId={props.offerId ?? null}
        dealId={props.dealId}
        onClose={form.stopFinalizing}
        onConfirm={form.finalize}
      />
    </>
  )
}

const steps = { ACCEPTED: 'accepted', REJECTED: 'rejected', COUNTERED: 'countered' } as const
