import { useEffect, useMemo, useState } from 'react'

import { useHasPassed } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { useDealMessages, useDeals, useShownDeals } from '@/data/deals'
import { usePersonNames } from '@/data/people'
import { type Deal, getDealStanding } from '@/domain/deals'

import { arrangeDeals, listDealsFlat, type ListedDeal } from './arrangeDeals'
import { useDealListSettings } from './dealListSettings'
import { useOfferCovers } from './useOfferCovers'

const POLL_MS = 15_000
/** Wait before the deals show without sections. Usually all stages are known by then, and no card has to move. */
const PATIENCE_MS = 400

/** Rows of the deal list. The deals' messages load later, and don't delay the list. */
export function useDealList(openStacks: ReadonlySet<string>) {
  const { data, error, refetch } = useDeals({ refetchInterval: POLL_MS })
  const deals = useShownDeals(data)
  const { listed, viewerId, isAllFetched } = useListedDeals(deals)
  // Sections stay once they are shown: a new deal joins them before its messages have loaded.
  const [arrangedFor, setArrangedFor] = useState(0)
  if (data && isAllFetched && arrangedFor !== viewerId) setArrangedFor(viewerId)
  const isComplete = arrangedFor === viewerId
  const [showsFlatAt] = useState(() => Date.now() + PATIENCE_MS)
  const isSlow = useHasPassed(showsFlatAt)
  const { pinnedIds, pinnedStacks, folded } = useDealListSettings()
  useEffect(() => void useDealListSettings.getState().hydrate(), [])
  const rows = useMemo(
    () =>
      isComplete
        ? arrangeDeals(listed, { pinnedIds, pinnedStacks, folded, openStacks })
        : listDealsFlat(listed, pinnedIds),
    [listed, isComplete, pinnedIds, pinnedStacks, folded, openStacks],
  )
  return { rows: data && (isComplete || isSlow) ? rows : undefined, error, reload: refetch }
}

function useListedDeals(deals: readonly Deal[]) {
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const { known, isAllFetched } = useDealMessages(deals.map(({ id }) => id))
  const nameless = deals.flatMap(({ counterparty: { id, name } }) => (id === null || name ? [] : id))
  const names = usePersonNames([...new Set(nameless)])
  const covers = useOfferCovers(deals)
  const standingOf = (deal: Deal) => getDealStanding(deal, known.get(deal.id)?.messages, viewerId)

  const now = Date.now()
  const visits = deals.map(deal => Date.parse(standingOf(deal).visitIso ?? '')).filter(visit => visit > now)
  const nextVisit = visits.length > 0 ? Math.min(...visits) : null
  // Re-renders when the next visit begins.
  useHasPassed(nextVisit)

  const listed = useMemo(
    () =>
      deals.map((deal): ListedDeal => {
        const { phase, visitIso, needsAttention } = standingOf(deal)
        const isAhead = visitIso !== null && nextVisit !== null && Date.parse(visitIso) >= nextVisit
        return {
          deal,
          phase,
          needsAttention,
          messages: known.get(deal.id)?.messages,
          nextVisitIso: isAhead ? visitIso : null,
          peerName: names.get(deal.counterparty.id ?? 0),
          cover: deal.cover ?? covers.get(deal.offerId ?? 0)?.address ?? null,
        }
      }),
    // eslint-disable-next-line react-hooks/exhaustive-deps -- what `standingOf` reads stands here too
    [deals, known, viewerId, names, covers, nextVisit],
  )
  return { listed, viewerId, isAllFetched }
}
