/*
 * Chains two queries: the panel login is renewed first, and only a successful login enables the
 * listings query. Filter and page are both part of that query's key, so changing either loads
 * another page, while the last loaded one stays available.
 */
import { useState } from 'react'

import { useLastDefined } from '@/core/hooks'
import { useUserQuery } from '@/core/query'

import { loadFeedPage, renewPanelLogin } from './feedApi'
import { type FeedFilter } from './feedRecords'

export const FEED_KEY = 'kei-feed'

/** The service's login at the panel, and the panel's listings. */
export function useFeed() {
  const [filter, setFilter] = useState<FeedFilter>({ propertyKind: 'apartment', transactionKind: 'sale' })
  const [page, setPage] = useState(1)
  const login = useUserQuery({ key: ['kei-login'], load: renewPanelLogin, during: 'mounted' })
  // An error disables the feed even if an earlier login is still in `data`.
  const isLoggedIn = login.data?.isLoggedIn === true && !login.error
  const query = { ...filter, page }
  const feed = useUserQuery({
    key: [FEED_KEY, query],
    load: (session, signal) => loadFeedPage(query, session, signal),
    enabled: isLoggedIn,
  })
  const data = useLastDefined(feed.data)
  // Earlier data may belong to another filter. It may stand in for another page, but not for
  // another kind of listing.
  const isWanted =
    data?.filter.propertyKind === filter.propertyKind && data.filter.transactionKind === filter.transactionKind
  return {
    filter,
    changeFilter: (change: Partial<FeedFilter>) => {
      setFilter({ ...filter, ...change })
      setPage(1)
    },
    // Setting the same page wouldn't change the key, so it refetches instead.
    showPage: (next: number) => (next === page ? void feed.refetch() : setPage(next)),
    login: { isLoggedIn, isBusy: login.isFetching, message: login.data?.message, error: login.error },
    renewLogin: () => login.refetch(),
    /** The previous page until the next one has loaded. Cleared together with the login when the user changes. */
    shown: login.data && isWanted ? data : undefined,
    error: feed.error,
    renew: () => feed.refetch(),
  }
}

export type Feed = ReturnType<typeof useFeed>
