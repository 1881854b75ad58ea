import { useMemo } from 'react'

import { request } from '@/core/api'
import { type UserSession, useUserQueries } from '@/core/query'
import { extractMobileOfferJson } from '@/data/listing'
import { readOwnListing } from '@/domain/listing'

import { type AdminListing } from '../../listings/adminListing'

const MAX_ASKED = 24

const keyOf = (id: number) => ['admin-cover', id]

const load = (id: number, { token }: UserSession, signal: AbortSignal) =>
  request(`/api/offers/${id}`, {
    token,
    signal,
    read: answer => ({ cover: readOwnListing(extractMobileOfferJson(answer))?.cover ?? null }),
  })

/** The photos of listings whose list came without them. */
export function useMissingCovers(listings: readonly AdminListing[] | undefined) {
  const ids = useMemo(
    () =>
      (listings ?? [])
        .slice(0, MAX_ASKED)
        .filter(({ cover }) => !cover)
        .map(({ id }) => id),
    [listings],
  )
  return useUserQueries<{ cover: string | null }>({ ids, keyOf, load, isLasting: true }).known
}
