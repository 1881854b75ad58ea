import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { useLostBookings } from '@/data/listing'
import { Button, Sheet, Text } from '@/ui'

import { AgreedPrice } from '../decision/AgreedPrice'
import { Acknowledgement } from '../dialogs/Acknowledgement'
import { DialogFooter } from '../dialogs/DialogFooter'

type FinalizeDialogProps = {
  isOpen: boolean
  amount: number
  buyerName: string
  offerId: number | null
  dealId: number | null
  onClose: () => void
  onConfirm: () => void
}

/** The owner's second confirmation, which takes the listing off the market. */
export function FinalizeDialog(props: FinalizeDialogProps) {
  const { isOpen, amount, buyerName, offerId, dealId, onClose, onConfirm } = props
  const { t } = useI18n()
  const losses = useLostBookings(isOpen ? offerId : null, dealId)
  const [isUnderstood, setIsUnderstood] = useState(false)
  return (
    <Sheet
      isOpen={isOpen}
      onClose={onClose}
      title={t('dealroom.bid.finalizeTitle')}
      header={<Text variant="title">{t('dealroom.bid.finalizeTitle')}</Text>}
      isInset
      footer={
        <DialogFooter
          error={null}
          isSending={false}
          way={{ title: t('common.back'), onPress: onClose }}
          action={{ title: t('dealroom.bid.finalizeConfirm'), disabled: !isUnderstood, onPress: onConfirm }}
        >
          <Button title={t('dealroom.bid.cancelFinalize')} kind="plain" size="small" onPress={onClose} />
        </DialogFooter>
      }
    >
      <AgreedPrice amount={amount} buyerName={buyerName} />
      <Text>{t('dealroom.bid.finalizeBody')}</Text>
      <Text variant="label">
        {`${t('dealroom.bid.finalizeConsequences.line1')}\n${t('dealroom.bid.finalizeConsequences.line2')}`}
      </Text>
      {losses !== '' && <Text variant="label">{losses}</Text>}
      <Acknowledgement text={t('dealroom.bid.finalizeAck')} isGiven={isUnderstood} onChange={setIsUnderstood} />
    </Sheet>
  )
}
