import { t } from '@/core/i18n'
import { asRecord } from '@/core/read'
import { type DealAction, isSoldToAnother, readUncheckedHistory } from '@/domain/deals'
import { getOfferLifecycleState } from '@/domain/listing'
import { nextStep } from '@/features/offer-page/negotiation/nextStep'

import { type Talk } from '../views'
import { amountOf, inHours, type Offered, type Scene } from './scene'

const actionsOf = (dealId: number) => `POST /api/mobile/v1/deals/${dealId}/actions`

/** Actions of a buyer on the listing's page. */
export function onPage({ world, person, offer, talks, value, ask }: Scene): Offered[] {
  if (!offer.id || getOfferLifecycleState(offer).isClosed) return []
  const isOn = ({ deal }: Talk) =>
    deal.offerId === world.listingId && !deal.isListedAgain && !isSoldToAnother(deal.status)
  const own = talks.find(isOn)
  const propose = (name: string, action: object): Offered => ({
    name,
    take: async () => {
      if (own) return ask(actionsOf(own.deal.id), action)
      const opened = await ask('POST /api/deals/init', { offerId: world.listingId })
      return opened.status < 300 ? ask(actionsOf(Number(asRecord(opened.answer.deal).id)), action) : opened
    },
  })
  const mayPropose = (entity: 'BID' | 'APPOINTMENT', idName: 'bidId' | 'appointmentId') => {
    const history = readUncheckedHistory(own?.chat.messages ?? [], entity)
    return nextStep({ history, idName, viewerId: person.id }).kind === 'propose'
  }
  const price = { type: 'BID_PROPOSE', amount: amountOf(value), financing: 'CASH' }
  const visit = { type: 'APPOINTMENT_PROPOSE', proposedDate: inHours(2 + (value % 40)) }
  return [
    ...(mayPropose('BID', 'bidId') ? [propose('proposes a price', price)] : []),
    ...(mayPropose('APPOINTMENT', 'appointmentId') ? [propose('proposes a visit', visit)] : []),
  ]
}

/** Actions of both sides in the deal room. */
export const inTalks = (scene: Scene): Offered[] =>
  scene.talks.flatMap(talk => [...onPrice(scene, talk), ...onVisit(scene, talk), ...besides(scene, talk)])

const act = ({ ask }: Scene, { deal }: Talk, name: string, action: DealAction): Offered => ({
  name: `${name} in deal ${deal.id}`,
  take: async () => {
    const answer = await ask(actionsOf(deal.id), action)
    // After the final acceptance the app posts it in the chat, and archives the listing.
    if (answer.status < 300 && action.type === 'BID_RESPOND' && action.decision === 'ACCEPT') {
      const content = t('dealroom.finalConfirm.acceptChatNote', { amount: '450\u00A0000 PLN' })
      await ask(`POST /api/mobile/v1/deals/${deal.id}/messages`, { content })
      await ask(`PATCH /api/mobile/v1/offers/${deal.offerId}`, { newStatus: 'ARCHIVED' })
    }
    return answer
  },
})

function onPrice(scene: Scene, talk: Talk): Offered[] {
  const { bidToAnswer, isOwnerDecisionDue, finalAcceptanceRequest } = talk.negotiation
  if (isOwnerDecisionDue && finalAcceptanceRequest?.bidId) {
    const lastWord = { type: 'BID_RESPOND', bidId: finalAcceptanceRequest.bidId, message: '' } as const
    return [
      act(scene, talk, 'closes the sale', { ...lastWord, decision: 'ACCEPT' }),
      act(scene, talk, 'rejects the final acceptance', { ...lastWord, decision: 'REJECT' }),
    ]
  }
  if (!bidToAnswer) return []
  const { bidId, amount, mayAccept } = bidToAnswer
  const answer = { type: 'BID_RESPOND', bidId, message: '' } as const
  const counter = (counterAmount: number) => ({ ...answer, decision: 'COUNTER', counterAmount }) as const
  const yes = talk.deal.isOwner ? ({ ...answer, decision: 'ACCEPT' } as const) : counter(amount)
  return [
    act(scene, talk, 'counters the price', counter(amountOf(scene.value))),
    ...(mayAccept ? [act(scene, talk, 'accepts the price', yes)] : []),
  ]
}

function onVisit(scene: Scene, talk: Talk): Offered[] {
  if (!talk.negotiation.appointmentToAnswer) return []
  const { appointmentId, proposedDate } = talk.negotiation.appointmentToAnswer.event
  const answer = { type: 'APPOINTMENT_RESPOND', appointmentId: appointmentId!, message: '' } as const
  const counterDate = inHours(3 + (scene.value % 50))
  const isAhead = Date.parse(proposedDate!) > Date.now()
  return [
    act(scene, talk, 'counters the visit date', { ...answer, decision: 'COUNTER', counterDate }),
    ...(isAhead ? [act(scene, talk, 'accepts the visit date', { ...answer, decision: 'ACCEPT' })] : []),
  ]
}

function besides({ ask }: Scene, { deal, chat, negotiation }: Talk): Offered[] {
  const path = `/api/mobile/v1/deals/${deal.id}`
  const home = `/api/mobile/v1/offers/${deal.offerId}`
  const write = () => ask(`POST ${path}/messages`, { content: 'Dzień dobry' })
  const reserve = async () => {
    const { offer } = (await ask(`GET ${home}`)).answer
    const answer = await ask(`PATCH ${home}`, { ...asRecord(offer), status: 'PENDING', dealId: deal.id })
    if (answer.status < 300)
      await ask(`POST ${path}/messages`, { content: t('dealroom.chat.reserveWithdraw.chatNote') })
    return answer
  }
  const isSettled = negotiation.isFinalized || chat.messages.some(({ event }) => event?.action === 'ACCEPTED')
  const visit = negotiation.acceptedAppointmentEntry?.event.proposedDate
  const isVisitOver = Boolean(visit) && Date.parse(visit!) < Date.now()
  const mayReserve = deal.isOwner && deal.offerId !== null && !negotiation.isFinalized && isVisitOver
  return [
    ...(deal.counterparty.id === null
      ? []
      : [{ name: `sends a message in deal ${deal.id}`, isRare: true, take: write }]),
    ...(isSettled && !isSoldToAnother(deal.status)
      ? []
      : [{ name: `deletes deal ${deal.id}`, isRare: true, take: () => ask(`DELETE ${path}`) }]),
    ...(mayReserve ? [{ name: `reserves the home after the visit of deal ${deal.id}`, take: reserve }] : []),
  ]
}
