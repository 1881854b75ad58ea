import { useRef, useState } from 'react'

import { useTask } from '@/core/hooks'
import { currentSession, userQueryCache, useUserQuery } from '@/core/query'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { loadNewest, loadPeek, MAX_SELECTED } from './feedApi'
import { type FeedFilter, type FeedListing, type Peek } from './feedRecords'

const peekKey = (portalUrl: string) => ['kei-peek', portalUrl] as const

/** Facts about a listing's photos, fetched while it is chosen. */
export const usePeek = (portalUrl: string, isChosen: boolean) =>
  useUserQuery({
    key: peekKey(portalUrl),
    load: (session, signal) => loadPeek(portalUrl, session, signal),
    enabled: isChosen,
  })

/** Prefetches the facts, also for listings that aren't on the page. */
const peekAhead = ({ portalUrl }: FeedListing) =>
  void userQueryCache<Peek>(...peekKey(portalUrl)).ensure((session, signal) => loadPeek(portalUrl, session, signal))

/** The listings to import, in the order in which they were chosen, from any page of the feed. */
export function useSelection() {
  const [chosen, setChosen] = useState<readonly FeedListing[]>([])
  /** The administrator's own decisions: whether the last photo is the floor plan. */
  const [plans, setPlans] = useState<Record<string, boolean>>({})
  /** How many of the newest to choose at once, as typed. */
  const [newestText, setNewestText] = useState('1')
  const clearings = useRef(0)

  const toggle = (listing: FeedListing) => {
    haptic('selection')
    const rest = chosen.filter(({ portalUrl }) => portalUrl !== listing.portalUrl)
    if (rest.length === chosen.length && rest.length >= MAX_SELECTED) {
      const text = `Możesz wybrać maksymalnie ${MAX_SELECTED} ogłoszeń.`
      return void showDialog({ title: 'Limit wyboru', text })
    }
    setChosen(rest.length < chosen.length ? rest : [...chosen, listing])
  }

  const { isBusy, run: chooseNewest } = useTask(async (isCurrent, filter: FeedFilter) => {
    const session = currentSession()
    if (!session) return
    const clearing = clearings.current
    const answer = await loadNewest(filter, session)
    // The filter may have changed meanwhile.
    if (!isCurrent() || clearing !== clearings.current) return
    if (!answer.ok) return void showDialog({ title: 'Auto-wybór', text: consoleFailureText(answer, 'Nie udało się') })
    const count = Math.min(MAX_SELECTED, Math.max(1, parseInt(newestText, 10) || 1))
    const newest = answer.value.listings.filter(({ isImported }) => !isImported).slice(0, count)
    newest.forEach(peekAhead)
    setChosen(newest)
    setNewestText(String(newest.length))
    haptic('success')
  })

  return {
    chosen,
    plans,
    toggle,
    drop: (dropped: readonly FeedListing[]) =>
      setChosen(known => known.filter(({ portalUrl }) => !dropped.some(listing => listing.portalUrl === portalUrl))),
    clear: () => {
      clearings.current += 1
      setChosen([])
    },
    setPlan: (portalUrl: string, isPlan: boolean) => {
      haptic('selection')
      setPlans(known => ({ ...known, [portalUrl]: isPlan }))
    },
    newestText,
    setNewestText,
    chooseNewest,
    isChoosing: isBusy,
  }
}

export type Selection = ReturnType<typeof useSelection>

/** Whether the last photo of each chosen listing becomes its floor plan. Undecided listings are left out. */
export function decidePlans({ chosen, plans }: Pick<Selection, 'chosen' | 'plans'>): Record<string, boolean> {
  const decided = chosen.map(({ portalUrl }) => {
    const peek = userQueryCache<Peek>(...peekKey(portalUrl)).get()
    return [portalUrl, plans[portalUrl] ?? peek?.endsWithPlan] as const
  })
  return Object.fromEntries(decided.filter((entry): entry is [string, boolean] => entry[1] !== undefined))
}
