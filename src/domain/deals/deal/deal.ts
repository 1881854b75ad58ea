import { type ClosedStatus } from '../../listing/lifecycle'
import { type TransactionType } from '../../listing/listing'

/** One side of a deal. Missing texts are empty. */
export type DealParty = {
  id: number | null
  name: string
  /** Absolute URL. */
  avatar: string | null
  /** Contact details are empty until both sides have agreed on something. */
  email: string
  phone: string
}

/** The other side, as the viewer sees it. */
export type DealCounterparty = DealParty & {
  /** "counterparty" if the viewer is neither buyer nor seller. */
  sideRole: 'seller' | 'buyer' | 'counterparty'
}

/** A deal as the signed-in user sees it. Missing numbers are 0, missing texts are empty. */
export type Deal = {
  id: number
  /** Upper case. */
  status: string
  acceptedBidId: number | null
  /** The owner has put the home back on the market after this deal ended. */
  isListedAgain: boolean
  /** The home is reserved for this deal's buyer. */
  isReserved: boolean
  buyer: DealParty
  seller: DealParty
  counterparty: DealCounterparty
  /** The listing's owner. */
  ownerId: number | null
  /** The viewer owns the listing. */
  isOwner: boolean
  offerId: number | null
  /** The listing's title, else the deal's own. */
  title: string
  city: string
  district: string
  rooms: number
  area: number
  transactionType: TransactionType
  /** The status that closed the listing for this user; null while it is open. */
  listingClosedAs: ClosedStatus | null
  /** Absolute URL of the listing's first photo. */
  cover: string | null
  unread: number
  /** Raw text of the newest message, with its markers. */
  lastMessage: string
  /** In ms. */
  updatedAt: number
  /** `updatedAt` as a short text from the service. */
  time: string
}
