import { type Outbox } from '../frame/outbox'

export interface DealPush {
  deal: { id: number; listingId: number | null; buyerId: number; sellerId: number }
  /** Who acted: the other side is told. */
  from: number
  kind: 'DEAL_MESSAGE' | 'DEAL_EVENT'
  title: string
  body: string
  /** Set for a price or date proposal, which devices may have switched off. */
  isProposal?: boolean
}

export function pushAboutDeal(outbox: Outbox, { deal, from, kind, title, body, isProposal }: DealPush): void {
  const listingId = deal.listingId ?? 0
  outbox.push({
    to: from === deal.buyerId ? deal.sellerId : deal.buyerId,
    from,
    title,
    body,
    data: {
      target: 'dealroom',
      targetType: 'DEAL',
      notificationType: kind,
      dealId: deal.id,
      offerId: listingId,
      title,
      deeplink: `brontavi://dealroom/${deal.id}`,
    },
    proposalOn: isProposal ? listingId : undefined,
  })
}
