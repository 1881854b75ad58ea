import { useEffect } from 'react'

import { useAuthStore } from '@/core/session'
import { refetchThreads, useContactThreads, useShownThreads } from '@/data/contactThreads'
import { refetchDeals, useDealMessages, useDeals, useShownDeals } from '@/data/deals'
import { type Deal, getDealStanding, isFinalStatus, isSoldToAnother } from '@/domain/deals'
import { sumContactUnread } from '@/domain/messages'
import { appState } from '@/platform/appState'
import { notifications } from '@/platform/notifications'

import { useUnreadBadgeStore } from './badges'

// Polled, because the web build gets no push notifications, and phones may have them switched off.
const refetchInterval = 20_000

/** Keeps the counters of the messages tab up to date, whichever page is open. Only for the shell. */
export function useUnreadCounters() {
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const { data: allThreads } = useContactThreads({ during: 'mounted', refetchInterval })
  const { data: allDeals } = useDeals({ during: 'mounted', refetchInterval })
  const threads = useShownThreads(allThreads)
  const deals = useShownDeals(allDeals)
  const { known: chats, isAllFetched } = useDealMessages(
    deals.filter(isUndecided).map(({ id }) => id),
    { during: 'mounted' },
  )

  const dealCount = deals.filter(
    deal => getDealStanding(deal, chats.get(deal.id)?.messages, viewerId).needsAttention,
  ).length
  const contactCount = sumContactUnread(threads)
  useEffect(() => useUnreadBadgeStore.getState().setUnreadDealCount(dealCount), [dealCount])
  useEffect(() => useUnreadBadgeStore.getState().setUnreadContactCount(contactCount), [contactCount])
  const isCounted = Boolean(allThreads && allDeals && isAllFetched)
  useEffect(() => useUnreadBadgeStore.setState({ isCounted }), [isCounted])

  useEffect(() => {
    const stops = [
      notifications.onReceived(({ data }) => {
        if (data.feature !== 'radar_live_activity') reload()
      }),
      appState.onChange(status => {
        if (status === 'active') reload()
      }),
    ]
    return () => stops.forEach(stop => stop())
  }, [])
}

/** Open deals with everything read: only their messages tell whether it is the user's turn. */
const isUndecided = ({ unread, status, counterparty }: Deal) =>
  unread === 0 && !isFinalStatus(status) && !isSoldToAnother(status) && counterparty.sideRole !== 'counterparty'

function reload() {
  void refetchDeals()
  void refetchThreads()
}
