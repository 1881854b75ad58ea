import { type UserRow } from '../../accounts/store'
import { type Service } from '../../lib/service'
import { type DealRow } from '../store'

type Step = 'PROPOSED' | 'COUNTERED' | 'ACCEPTED' | 'REJECTED'

/** An event of the negotiation in the JSON format of chat messages. Apps ignore events without value and id. */
export type DealEvent =
  | {
      entity: 'BID'
      action: Step
      amount: number
      bidId: number
      financing?: 'CASH' | 'CREDIT'
      intent?: 'FINAL_ACCEPTANCE'
    }
  | { entity: 'APPOINTMENT'; action: Step; proposedDate: string; appointmentId: number }

/** Carries out a party's action, or throws if it isn't allowed. */
export type DealAct = (service: Service, user: UserRow, deal: DealRow, body: Record<string, unknown>) => DealEvent

export const isProposal = ({ action }: DealEvent) => action === 'PROPOSED' || action === 'COUNTERED'

export const contentOf = (event: DealEvent, note: string | null) =>
  `[[DEAL_EVENT]]${JSON.stringify({ ...event, status: isProposal(event) ? 'PENDING' : event.action, note })}`

const TEXTS = {
  BID: {
    PROPOSED: 'nowa propozycja ceny.',
    COUNTERED: 'nowa propozycja ceny.',
    ACCEPTED: 'cena przyjęta, transakcja zamknięta.',
    REJECTED: 'propozycja ceny odrzucona.',
  },
  APPOINTMENT: {
    PROPOSED: 'nowa propozycja terminu prezentacji.',
    COUNTERED: 'nowa propozycja terminu prezentacji.',
    ACCEPTED: 'termin prezentacji potwierdzony.',
    REJECTED: 'propozycja terminu odrzucona.',
  },
}

export const describeEvent = (event: DealEvent) =>
  event.entity === 'BID' && event.intent ? 'cena przyjęta, czeka na decyzję.' : TEXTS[event.entity][event.action]
