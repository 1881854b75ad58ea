import { useEffect, useMemo, useState } from 'react'

import { request } from '@/core/api'
import { useLastDefined } from '@/core/hooks'
import { useInfiniteUserQuery, userQueryCache } from '@/core/query'
import { asRecord, readEach } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

import { useDebouncedValue } from '../shared/useDebouncedValue'
import { type AdminUser, readAdminUser } from './adminUser'
import { filterUsers, joinPages, type UsersShown } from './userFilter'

export const USERS_KEY = 'admin-users'
export const USERS_PATH = '/api/mobile/v1/admin/users'
const PAGE_SIZE = 25

type Page = { users: readonly AdminUser[]; totalPages: number }

function readPage(answer: unknown): Page | null {
  const { success, users, pagination } = asRecord(answer)
  if (success !== true) return null
  return {
    users: readEach(users, readAdminUser) ?? [],
    totalPages: readNumberOrZero(asRecord(pagination).totalPages) || 1,
  }
}

/** Matching accounts. `loadMore` fetches as many pages as it takes to find at least one more. */
export function useUsers({ query, filter }: UsersShown) {
  const { sortBy, sortDir } = query
  const search = useDebouncedValue(query.search)
  const { data, error, isFetching, hasNextPage, fetchNextPage } = useInfiniteUserQuery<Page>({
    key: [USERS_KEY, search, sortBy, sortDir],
    load: (page, { token }, signal) => {
      const wanted = new URLSearchParams({ page: String(page), limit: String(PAGE_SIZE), search, sortBy, sortDir })
      return request(`${USERS_PATH}?${wanted.toString()}`, {
        token,
        signal,
        read: readPage,
        headers: { 'Cache-Control': 'no-cache' },
      })
    },
  })
  /** Keeps the previous accounts during a new search. */
  const known = useLastDefined(data)
  const users = useMemo(() => known && joinPages(known.pages, { sortBy, sortDir }), [known, sortBy, sortDir])
  const rows = useMemo(() => users && filterUsers(users, filter), [users, filter])

  const asked = JSON.stringify([search, sortBy, sortDir, filter])
  const [end, setEnd] = useState({ asked, count: PAGE_SIZE })
  const isShort = rows != null && rows.length < (end.asked === asked ? end.count : PAGE_SIZE)
  const isMoreNeeded = isShort && hasNextPage && !error
  useEffect(() => {
    if (isMoreNeeded && !isFetching) void fetchNextPage()
  }, [isMoreNeeded, isFetching, fetchNextPage])

  return {
    /** Also undefined while no match is found but further pages may contain one. */
    rows: rows?.length === 0 && (isMoreNeeded || !data) ? undefined : (rows ?? undefined),
    isLoading: isFetching,
    failure: error,
    loadMore: () => {
      if (rows) setEnd({ asked, count: rows.length + 1 })
      if (error) void fetchNextPage()
    },
  }
}

export const refetchUsers = () => userQueryCache(USERS_KEY).invalidate()
