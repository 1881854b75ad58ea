import { type Outbox } from '../lib/outbox'
import { type DealRow, otherSide } from './store'

interface DealPush {
  /** The user who acted. The push goes to the other side. */
  from: number
  kind: 'DEAL_MESSAGE' | 'DEAL_EVENT'
  body: string
  /** For pushes that also reach a side that has blocked the other, because they come from the service. */
  isFromService?: boolean
  /** Price or date proposal: devices can turn these off for favorites. */
  isProposal?: boolean
}

export function pushAboutDeal(
  outbox: Outbox,
  deal: DealRow,
  { from, isFromService, kind, body, isProposal }: DealPush,
): void {
  const listingId = deal.listingId ?? 0
  outbox.push({
    to: otherSide(deal, from),
    from: isFromService ? undefined : from,
    title: deal.title || 'Transakcja',
    body,
    data: {
      target: 'dealroom',
      targetType: 'DEAL',
      notificationType: kind,
      dealId: deal.id,
      offerId: listingId,
      // The title of the chat in the app.
      title: deal.title,
      deeplink: `brontavi://dealroom/${deal.id}`,
    },
    about: { listingId: deal.listingId, tie: 'deal' },
    proposalOn: isProposal ? listingId : undefined,
  })
}
