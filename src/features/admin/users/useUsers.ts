import { useCallback, useMemo, useState } from 'react'

import { request } from '@/core/api'
import { useLast } from '@/core/hooks'
import { keepEqual, userAnswer, type UserSession, useUserAnswers } from '@/core/query'
import { asRecord, readEach } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

import { type AdminUser, readAdminUser } from './adminUser'
import { joinPages, type UserQuery } from './userFilter'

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

/** The accounts that fit, as many pages as were asked for. */
export function useUsers({ search, sortBy, sortDir }: UserQuery) {
  const asked = JSON.stringify([search, sortBy, sortDir])
  const [reached, setReached] = useState({ asked, pages: 1 })
  const pages = reached.asked === asked ? reached.pages : 1
  const ids = useMemo(() => Array.from({ length: pages }, (_, index) => index + 1), [pages])
  const keyOf = useCallback((page: number) => [USERS_KEY, search, sortBy, sortDir, page], [search, sortBy, sortDir])
  const load = useCallback(
    (page: number, { token }: UserSession, signal: AbortSignal) => {
      const query = new URLSearchParams({ page: String(page), limit: String(PAGE_SIZE), search, sortBy, sortDir })
      return request(`${USERS_PATH}?${query.toString()}`, {
        ...{ token, signal, read: readPage },
        headers: { 'Cache-Control': 'no-cache' },
      })
    },
    [search, sortBy, sortDir],
  )
  const { known, hasAskedAll, failure } = useUserAnswers<Page>({ ids, keyOf, load, keepEqual })
  const users = useMemo(
    () =>
      known.size > 0
        ? joinPages(
            [...known.values()].map(page => page.users),
            { search, sortBy, sortDir },
          )
        : undefined,
    [known, search, sortBy, sortDir],
  )
  const last = known.get(pages)
  return {
    /** While others are looked for, the last ones stay. */
    users: useLast(users) ?? undefined,
    isLoading: !hasAskedAll,
    failure,
    loadMore: () => {
      if (last && pages < last.totalPages) setReached({ asked, pages: pages + 1 })
    },
  }
}

export const renewUsers = () => userAnswer(USERS_KEY).renew()
