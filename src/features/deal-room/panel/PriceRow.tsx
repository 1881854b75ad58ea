/*
 * Shows the price negotiation as a foldable row, from the first proposals to the owner's final
 * decision. The room's negotiation decides which parts appear: seal, waiting pulse, decision
 * button or answer buttons. A press doesn't send anything itself but stores what the user saw in
 * `answered` or `decided`, and that opens the matching dialog. The dialogs stand beside the row
 * and not in it, so folding the row doesn't close them.
 */
import HandCoins from 'lucide-react-native/icons/hand-coins'
import { useEffect, useState } from 'react'

import { t, useI18n } from '@/core/i18n'
import { type BidToAnswer, type DealEventEntry, type FinalAcceptance, toHistory } from '@/domain/deals'
import { formatPlnAmount } from '@/domain/money'
import { formatPolishNumber } from '@/domain/polishNumber'
import { Button, ChatHeaderAction, SideBySide, Text } from '@/ui'

import { BidActionModal } from '../bid/BidActionModal'
import { useRoom } from '../chat/dealRoom'
import { FinalConfirmationModal } from '../decision/FinalConfirmationModal'
import { HeartbeatWaitingPulse } from '../decision/HeartbeatWaitingPulse'
import { OwnerFinalDecisionCta } from '../decision/OwnerFinalDecisionCta'
import { HistoryRows } from './HistoryRows'
import { PanelRow } from './PanelRow'
import { describePrice, ProposerLink } from './priceStatus'
import { Seal } from './Seal'

/** Negotiation of the price, up to the owner's final decision. */
export function PriceRow({ onOpenPerson }: { onOpenPerson: (id: number) => void }) {
  const { t } = useI18n()
  const room = useRoom()
  const { bidEntries, pricePanelState, agreedPrice, bidToAnswer, finalAcceptanceRequest } = room.negotiation
  // Both `isAwaitingOwnerAsBuyer` and `isOwnerDecisionDue` must imply a `finalAcceptanceRequest`:
  // the `!` below isn't checked at runtime, and reading the amount of null would throw.
  const { isFinalized, isAwaitingOwnerAsBuyer, isOwnerDecisionDue } = room.negotiation
  const [isOpen, setIsOpen] = useState(false)
  // Runs when the flag changes and not on each render, so the owner can fold the row again while
  // the decision is still due. It opens the row but doesn't fold it afterwards.
  useEffect(() => {
    if (isOwnerDecisionDue) setIsOpen(true)
  }, [isOwnerDecisionDue])

  /** Snapshot of the price at the press, so that the user can't accept a newer one unseen. */
  const [answered, setAnswered] = useState<(BidToAnswer & { quickAccept: boolean }) | null>(null)
  /** The acceptance that the owner decides on. A newer one doesn't open the dialog by itself. */
  const [decided, setDecided] = useState<FinalAcceptance | null>(null)
  // Returns the handler for a button: `answer(true)` opens the dialog for a quick acceptance,
  // `answer(false)` for a counteroffer. The bid is copied, so `answered` keeps its id and amount
  // when the negotiation updates.
  const answer = (quickAccept: boolean) => () => bidToAnswer && setAnswered({ ...bidToAnswer, quickAccept })
  // Without a positive price the seal still appears, but with its title alone.
  const sealText = agreedPrice > 0 ? { amount: formatPolishNumber(agreedPrice) } : null
  // The final dialog is visible only while the current request has the same bid as `decided`. If
  // the owner opened bid 7 and bid 8 replaces it, the dialog hides until the next press stores bid
  // 8. The `key` then makes a fresh dialog, so no state from bid 7 carries over.
  return (
    <>
      <PanelRow
        icon={HandCoins}
        state={pricePanelState}
        title={t('dealroom.chat.priceSection')}
        status={describePrice(room)}
        below={<ProposerLink onOpenPerson={onOpenPerson} />}
        isOpen={isOpen}
        onToggle={() => setIsOpen(!isOpen)}
      >
        {bidEntries.length === 0 && <Text variant="caption">{t('dealroom.chat.noPriceProposals')}</Text>}
        <HistoryRows entries={bidEntries} describe={describePriceStep} />
        {pricePanelState === 'ACCEPTED' && (
          <Seal
            title={t(isFinalized ? 'dealroom.chat.seals.priceFinalized' : 'dealroom.chat.seals.priceAccepted')}
            text={sealText ? t('dealroom.chat.seals.finalPrice', sealText) : undefined}
          />
        )}
        {isAwaitingOwnerAsBuyer && (
          <HeartbeatWaitingPulse
            amount={finalAcceptanceRequest!.amount}
            headline={t('dealroom.chat.heartbeat.headline')}
            sublabel={t('dealroom.chat.heartbeat.sublabel')}
          />
        )}
        {isOwnerDecisionDue && (
          <ChatHeaderAction>
            <OwnerFinalDecisionCta
              amount={finalAcceptanceRequest!.amount}
              onPress={() => setDecided(finalAcceptanceRequest)}
            />
          </ChatHeaderAction>
        )}
        {bidToAnswer && (
          <SideBySide>
            <Button title={t('dealroom.chat.counter')} kind="quiet" onPress={answer(false)} />
            {bidToAnswer.mayAccept && <Button title={t('dealroom.chat.agree')} onPress={answer(true)} />}
          </SideBySide>
        )}
      </PanelRow>
      <BidActionModal
        visible={answered !== null}
        onClose={() => setAnswered(null)}
        mode="respond"
        dealId={room.dealId}
        bidId={answered?.bidId}
        initialAmount={answered?.amount}
        quickAccept={answered?.quickAccept}
        history={toHistory(bidEntries)}
        title={t('dealroom.chat.priceDialog')}
        isListingOwner={room.deal?.isOwner}
        buyerName={room.peer.name}
        offerId={room.offerId}
      />
      {decided && (
        <FinalConfirmationModal
          key={decided.bidId}
          visible={isOwnerDecisionDue && finalAcceptanceRequest?.bidId === decided.bidId}
          onClose={() => setDecided(null)}
          dealId={room.dealId}
          bidId={decided.bidId}
          amount={decided.amount}
          offerId={room.offerId}
          buyerLabel={room.peer.name}
        />
      )}
    </>
  )
}

const steps = { ACCEPTED: 'accepted', COUNTERED: 'countered', REJECTED: 'rejected' } as const

/**
 * Gives the step and its amount without the sender, whom `HistoryRows` adds. An action outside
 * `steps` reads as a proposal.
 */
export const describePriceStep = ({ event: { action, amount } }: DealEventEntry) =>
  `${t(`dealroom.chat.bidActions.${steps[action as keyof typeof steps] ?? 'proposed'}`)}: ${formatPlnAmount(amount)}`
