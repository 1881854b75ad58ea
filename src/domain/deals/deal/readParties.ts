/*
 * Works out who takes part in a deal from records that may be nested, flat or incomplete. A shared
 * reader brings each person into one form, with null or empty text for what is missing. The deal's
 * flat fields then complete the buyer and the seller, and the results serve to find the owner and
 * the other side. The last step combines several partial records of one person without mixing in
 * somebody else's data.
 */
import { asRecord, firstFilled, type JsonRecord, readId, readText } from '@/core/read'

import { resolveMediaUrl } from '../../mediaUrl'
import { getBestUserAvatarUrl } from '../../profiles/avatar'
import { type DealCounterparty, type DealParty } from './deal'

/** A person in a deal: a user's record, or one that wraps it. */
function readPerson(json: unknown): DealParty {
  const party = asRecord(json)
  const user = asRecord(party.user)
  const email = readText(firstFilled(user.email, party.email))
  // All four fields of the nested user come before those of the wrapper.
  const phones = [user, party].flatMap(({ phone, phoneNumber, mobile, mobilePhone }) => [
    phone,
    phoneNumber,
    mobile,
    mobilePhone,
  ])
  // The wrapper's own id and name win over the nested user's, the reverse of email and phone. An
  // email without "@" becomes empty, so that `merge` can take one from another record.
  return {
    id: readId(firstFilled(party.id, party.userId, user.id)),
    name: readText(firstFilled(party.name, party.fullName, user.name, user.fullName)),
    avatar: getBestUserAvatarUrl(json),
    email: email.includes('@') ? email : '',
    phone: readText(firstFilled(...phones)),
  }
}

/** The deal's own fields add what the side's record lacks. */
export function readParty(deal: JsonRecord, side: 'buyer' | 'seller'): DealParty {
  // The flat id, such as `buyerId`, replaces the record's id, while the flat name and picture only
  // fill gaps.
  const person = readPerson(deal[side])
  const picture = firstFilled(deal[`${side}Avatar`], deal[`${side}Image`], deal[`${side}Photo`])
  return {
    ...person,
    id: readId(deal[`${side}Id`]) ?? person.id,
    name: person.name || readText(deal[`${side}Name`]),
    avatar: person.avatar ?? resolveMediaUrl(picture),
  }
}

/**
 * The seller comes first, then the users of the offer and the listing, and the deal's owner fields
 * last. Each value is parsed before the choice, so an unreadable id doesn't block a later good
 * one.
 */
export function readOwnerId({ offer, listing, ownerId, owner }: JsonRecord, seller: DealParty): number | null {
  const listings = [asRecord(offer), asRecord(listing)]
  const ids = [
    seller.id,
    ...listings.map(({ userId }) => userId),
    ...listings.map(({ user }) => asRecord(user).id),
    ownerId,
    asRecord(owner).id,
  ]
  return ids.map(readId).find(id => id !== null) ?? null
}

/**
 * Matches a part of the word in either case, so "seller" and "OWNER" both count. Only the first
 * filled field is tested; a later one can't correct it.
 */
export const isOwnersRole = ({ myRole, viewerRole, roleInDeal, ownerRole }: JsonRecord) =>
  /SELL|OWNER|SPRZED/i.test(readText(firstFilled(myRole, viewerRole, roleInDeal, ownerRole)))

const readParticipants = ({ participants }: JsonRecord) =>
  (Array.isArray(participants) ? participants : []).map(readPerson)

/**
 * Keeps the nulls of people without an id, because `readDeal` counts them to see whether a deal is
 * between others.
 */
export const readParticipantIds = (deal: JsonRecord) => readParticipants(deal).map(({ id }) => id)

type Sides = { buyer: DealParty; seller: DealParty; ownerId: number | null; viewerId: number }

/** Merges what the deal says of the other side in its many fields; the first filled one wins. */
export function findCounterparty(json: JsonRecord, { buyer, seller, ownerId, viewerId }: Sides): DealCounterparty {
  const participants = readParticipants(json)
  // Takes the first person with an id other than the viewer's; those without an id can't be told
  // apart from the viewer.
  const participant = participants.find(({ id }) => id !== null && id !== viewerId)
  const others = [participant, readOtherSide(json)].filter(party => party !== undefined)
  const isBuyer = viewerId === buyer.id
  // The owner's id stands last and brings no name or contact, so it only matters if no earlier
  // record has an id.
  if (isBuyer) return merge('seller', [seller, ...others, { ...nobody, id: ownerId }], viewerId)
  if (viewerId === seller.id) return merge('buyer', [buyer, ...others], viewerId)
  // The viewer matches neither side's id here, so the general records go before the buyer and the
  // seller.
  return merge('counterparty', [...others, buyer, seller], viewerId)
}

const nobody: DealParty = { id: null, name: '', avatar: null, email: '', phone: '' }

/**
 * Flat ids and names win over the nested record here, but its avatar wins over the flat pictures.
 */
function readOtherSide(json: JsonRecord): DealParty {
  const person = readPerson(json.otherParty ?? json.counterparty ?? json.partner)
  const { otherUserId, counterpartyId, partnerId, userId } = json
  const { otherUserName, counterpartyName, partnerName, userName } = json
  const picture = firstFilled(json.otherPartyImage, json.counterpartyImage, json.partnerImage)
  return {
    ...person,
    id: readId(firstFilled(otherUserId, counterpartyId, partnerId, userId)) ?? person.id,
    name: readText(firstFilled(otherUserName, counterpartyName, partnerName, userName)) || person.name,
    avatar: person.avatar ?? resolveMediaUrl(picture),
  }
}

function merge(
  sideRole: DealCounterparty['sideRole'],
  parties: readonly DealParty[],
  viewerId: number,
): DealCounterparty {
  // The viewer's own records are passed over, which also keeps the viewer's name and phone out of
  // the result.
  const id = parties.find(party => party.id !== null && party.id !== viewerId)?.id ?? null
  // Only records of this person, and those without an id.
  const known = parties.filter(party => party.id === id || party.id === null)
  // Each field is searched separately, and empty values are skipped. From { id: 5, name: '' }, {
  // id: 9, name: 'B' } and { id: 5, name: 'A' } the id is 5 and the name is 'A'.
  const first = <Name extends keyof DealParty>(name: Name) => known.find(party => party[name])?.[name]
  return {
    sideRole,
    id,
    name: first('name') ?? '',
    avatar: first('avatar') ?? null,
    email: first('email') ?? '',
    phone: first('phone') ?? '',
  }
}
