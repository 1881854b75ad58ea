import { type Outbox } from '../lib/outbox'
import { type Deal, otherSide } from './store'

interface DealPush {
  /** Who acted: the other side is told. */
  from: number
  kind: 'DEAL_MESSAGE' | 'DEAL_EVENT'
  body: string
  /** What the service itself has to tell: also to a side that has blocked the other. */
  isOurs?: boolean
  /** Set for a price or date proposal, which devices may have switched off. */
  isProposal?: boolean
}

export function pushAboutDeal(outbox: Outbox, deal: Deal, { from, isOurs, kind, body, isProposal }: DealPush): void {
  const listingId = deal.listingId ?? 0
  outbox.push({
    to: otherSide(deal, from),
    from: isOurs ? undefined : from,
    title: deal.title || 'Transakcja',
    body,
    data: {
      target: 'dealroom',
      targetType: 'DEAL',
      notificationType: kind,
      dealId: deal.id,
      offerId: listingId,
      // The app heads the chat with it.
      title: deal.title,
      deeplink: `brontavi://dealroom/${deal.id}`,
    },
    about: { listingId: deal.listingId, tie: 'deal' },
    proposalOn: isProposal ? listingId : undefined,
  })
}
