/*
 * Decides whether an offer belongs to a given user or to a blocked one; the map variants unwrap
 * `raw` and ask the same questions.
 */
import { oncePerRecord } from '@/core/oncePerRecord'
import { type Offer, offerOwnerIds } from '@/domain/listing'

import { type MapOffer } from './mapOffer'

const ownerIds = oncePerRecord(offerOwnerIds)

/**
 * An empty block list answers before any owner ids are read.
 */
export const isBlockedRawOffer = (offer: Offer, blockedUserIds: ReadonlySet<number>): boolean =>
  blockedUserIds.size > 0 && ownerIds(offer).some(id => blockedUserIds.has(id))

/**
 * Null, undefined and 0 own nothing.
 */
export const isRawOfferOwnedByUser = (offer: Offer, userId: number | null | undefined): boolean =>
  Boolean(userId) && ownerIds(offer).some(id => id === userId)

export const isBlockedMapOffer = ({ raw }: MapOffer, blockedUserIds: ReadonlySet<number>): boolean =>
  isBlockedRawOffer(raw, blockedUserIds)

export const isMapOfferOwnedByUser = ({ raw }: MapOffer, userId: number | null | undefined): boolean =>
  isRawOfferOwnedByUser(raw, userId)
