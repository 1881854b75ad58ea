import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { type NegotiationHistoryEntry } from '@/domain/deals'
import { formatPlnAmount } from '@/domain/money'
import { confirm } from '@/ui'

import { nameOfBuyer } from '../decision/AgreedPrice'
import { closeSale } from '../decision/closeSale'
import { useSendAction } from '../dialogs/useSendAction'
import { type DialogMode, useTurn } from '../dialogs/useTurn'
import { buildBidAction, type Financing } from './bidAction'

export type BidFormProps = {
  onClose: () => void
  /** Called after the service has accepted the price, before `onClose`. */
  onDone?: () => void
  /** "create": a first price with its financing. "respond": the answer to the other side's `bidId`. */
  mode: DialogMode
  dealId: number | null
  bidId?: number | null
  /** Initial value of the field; in "respond" also the offered price. */
  initialAmount?: number | null
  /** Opens with "accept" in place of a counter-offer. */
  quickAccept?: boolean
  /** The oldest first. */
  history?: readonly NegotiationHistoryEntry[]
  title?: string
  /** The viewer owns the listing: accepting closes the sale and archives `offerId`. */
  isListingOwner?: boolean
  /** Shown to the owner, who may negotiate with several buyers. */
  buyerName?: string
  offerId?: number | null
}

const noHistory: readonly NegotiationHistoryEntry[] = []

export function useBidForm(props: BidFormProps) {
  const { mode, dealId, bidId = null, initialAmount, quickAccept = false, history = noHistory } = props
  const { isListingOwner = false, buyerName, offerId = null, onDone, onClose } = props
  const { t } = useI18n()
  const offered = initialAmount ?? 0
  const [amountText, setAmountText] = useState(offered > 0 ? String(Math.round(offered)) : '')
  const [comment, setComment] = useState('')
  const [financing, setFinancing] = useState<Financing>('CASH')
  const [isFinalizing, setIsFinalizing] = useState(false)
  const refusal = t('dealroom.bid.errors.saveFailed')
  const { error, isSending, send } = useSendAction({ dealId, refusal, onDone, onClose })

  const { isAnswer, latest, isLocked, isWaiting } = useTurn(mode, history)
  const isAccepted = isAnswer && quickAccept
  const asksForAmount = !isAccepted && !isWaiting
  const canSend =
    dealId !== null &&
    !isLocked &&
    (!isAnswer || bidId !== null) &&
    (isAccepted || (asksForAmount && amountText !== ''))

  const amount = Number(amountText)
  const sendNow = (finish?: Parameters<typeof send>[1]) => {
    const replyTo = isAnswer ? { bidId: bidId!, offered, isAccepted } : null
    return send(buildBidAction({ replyTo, isListingOwner, amount, financing, comment }), finish)
  }

  const submit = async () => {
    const question = isAccepted ? (isListingOwner ? 'ownerFinal' : 'buyerHandoff') : isAnswer ? 'counter' : 'propose'
    const price = formatPlnAmount(isAccepted ? offered : amount)
    const sale =
      question === 'ownerFinal'
        ? `${t('dealroom.finalConfirm.priceLabel', { name: nameOfBuyer(buyerName) })}\n${price}\n\n`
        : ''
    const isSure = await confirm({
      title: t('dealroom.bid.confirmTitle'),
      text: sale + t(`dealroom.bid.confirm.${question}`, { amount: price }),
      yes: t('dealroom.bid.confirmYes'),
      no: t('dealroom.bid.confirmNo'),
    })
    if (!isSure) return
    if (isAccepted && isListingOwner) setIsFinalizing(true)
    else await sendNow()
  }

  return {
    offered,
    latest,
    isLocked,
    isWaiting,
    asksForAmount,
    isAccepted,
    isListingOwner,
    history,
    amountText,
    setAmountText,
    comment,
    setComment,
    financing,
    setFinancing,
    error,
    isSending,
    canSend,
    submit,
    isFinalizing,
    stopFinalizing: () => setIsFinalizing(false),
    finalize: () => {
      setIsFinalizing(false)
      const note = t('dealroom.bid.ownerAcceptChat', { amount: formatPlnAmount(offered) })
      return sendNow(owner => closeSale({ dealId: dealId!, offerId, note, owner }))
    },
  }
}
