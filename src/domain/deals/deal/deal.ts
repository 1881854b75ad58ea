import { type TransactionType } from '../../listing/listing'

/** One side of a deal. Texts are empty where the deal doesn't say. */
export type DealParty = {
  id: number | null
  name: string
  /** Whole address. */
  avatar: string | null
  /** Known once both sides have agreed on something. */
  email: string
  phone: string
}

/** The other one, as the viewer sees them. */
export type DealCounterparty = DealParty & {
  /** "counterparty" where the viewer is neither buyer nor seller. */
  sideRole: 'seller' | 'buyer' | 'counterparty'
}

/** A deal as the signed-in user sees it. A number is 0 and a text empty where the deal doesn't say. */
export type Deal = {
  id: number
  /** In capitals. */
  status: string
  acceptedBidId: number | null
  /** Its owner has put the home on the market again after the end of this deal. */
  isListedAgain: boolean
  buyer: DealParty
  seller: DealParty
  counterparty: DealCounterparty
  /** Of the listing. */
  ownerId: number | null
  /** The viewer owns the listing. */
  isOwner: boolean
  offerId: number | null
  /** The listing's, else the deal's own. */
  title: string
  city: string
  district: string
  rooms: number
  area: number
  transactionType: TransactionType
  /** The whole address of the listing's first photo. */
  cover: string | null
  unread: number
  /** The newest message as it was written, with markers and all. */
  lastMessage: string
  /** In milliseconds. */
  updatedAt: number
  /** The same in short, in the service's words. */
  time: string
}
