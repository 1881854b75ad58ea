import { useMemo } from 'react'

import { t } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { useDealChat, useDeals, useNegotiation } from '@/data/deals'
import { usePublicProfile } from '@/data/people'
import { type Deal, type DealMessage, type Negotiation } from '@/domain/deals'
import { createPageContext } from '@/ui'

/** The other side. Texts are empty while unknown. */
export type Peer = { id: number | null; name: string; companyName: string }

/** State shared by the components of an open deal chat. */
export type DealRoom = {
  dealId: number
  viewerId: number
  /** Title of the listing, or empty. */
  title: string
  offerId: number | null
  /** Undefined until the list of deals has loaded. */
  deal: Deal | undefined
  messages: readonly DealMessage[]
  negotiation: Negotiation
  peer: Peer
}

export const [DealRoomContext, useRoom] = createPageContext<DealRoom>('a deal chat')

/** Facts from the route, known before the deal has loaded. */
export type DealRoomRoute = { dealId: number; offerId: number | null; title: string }

const noMessages: readonly DealMessage[] = []

/** The room stays the same object until something in it changes. */
export function useDealRoom({ dealId, offerId: knownOfferId, title: knownTitle }: DealRoomRoute) {
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const chat = useDealChat(dealId)
  const deal = useDeals({ during: 'mounted' }).data?.find(({ id }) => id === dealId)
  const negotiation = useNegotiation(chat.data, deal)
  const { id: peerId = null, name: peerName = '' } = deal?.counterparty ?? {}
  const person = usePublicProfile(peerId).data?.user

  const messages = chat.data?.messages ?? noMessages
  const offerId = deal?.offerId ?? knownOfferId
  const title = knownTitle || deal?.title || ''
  const name = person?.name || peerName
  const companyName = person?.companyName ?? ''
  const room = useMemo<DealRoom>(() => {
    const peer = { id: peerId, name, companyName }
    return { dealId, viewerId, title, offerId, deal, messages, negotiation, peer }
  }, [dealId, viewerId, title, offerId, deal, messages, negotiation, peerId, name, companyName])
  return { room, chat }
}

/** Whether the other side's account was deleted: nobody could read messages or be reviewed. */
export const hasPeerGone = ({ id, name }: Peer): boolean => id === null && name !== ''

export const nameOfPeer = ({ name }: Peer): string => name || t('dealroom.chat.otherParty')

type Sender = Pick<DealMessage, 'senderId' | 'senderName'>

/** Name of a message's sender, as shown to the viewer. */
export function describeSender({ senderId, senderName }: Sender, { viewerId, peer }: DealRoom): string {
  if (senderId !== null && senderId === viewerId) return t('dealroom.chat.actorYou')
  if (senderName) return senderName
  if (senderId === null || senderId === peer.id) return nameOfPeer(peer)
  return t('dealroom.user.numbered', { id: senderId })
}
