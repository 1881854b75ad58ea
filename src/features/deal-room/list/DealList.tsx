import { memo, useCallback, useRef, useState } from 'react'

import { failureText } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { type DealCounterparty } from '@/domain/deals'
import { type ListHandle, ListPage, useColumnEdge, useTabBarInset } from '@/ui'

import { DealroomsEmptyState } from './DealroomsEmptyState'
import { RowOfDeals } from './sections/RowOfDeals'
import { AnimatedCell, RowTransitionMs, useRowTransition } from './sections/rowTransition'
import { type DealRow } from './state/arrangeDeals'
import { useDealList } from './state/useDealList'

const ENTRANCE_MS = 1000

/** The user's deals by the stage of their negotiation. */
export const DealList = memo(function DealList(props: { onOpenPartner: (partner: DealCounterparty) => void }) {
  const { onOpenPartner } = props
  const isGuest = useAuthStore(state => state.user === null)
  const [openStacks, setOpenStacks] = useState<ReadonlySet<string>>(new Set())
  const { rows, error, reload } = useDealList(openStacks)
  const list = useRef<ListHandle<DealRow>>(null)
  const { glide, glideMs } = useRowTransition(list)
  const [openedAt] = useState(Date.now)

  const renderItem = useCallback(
    ({ item }: { item: DealRow }) => {
      const toggleStack = (key: string) =>
        setOpenStacks(open => new Set(open.has(key) ? [...open].filter(other => other !== key) : [...open, key]))
      // Rows that mount later, when the list is scrolled, have no entrance animation.
      const isOpening = Date.now() - openedAt < ENTRANCE_MS
      return (
        <RowOfDeals
          row={item}
          onOpenPartner={onOpenPartner}
          toggleStack={toggleStack}
          isOpening={isOpening}
          glide={glide}
        />
      )
    },
    [onOpenPartner, openedAt, glide],
  )
  return (
    <RowTransitionMs value={glideMs}>
      <ListPage
        handle={list}
        CellRendererComponent={AnimatedCell}
        rows={isGuest ? [] : rows}
        keyOf={keyOf}
        renderItem={renderItem}
        getItemType={kindOf}
        failure={error && failureText(error)}
        onRefresh={reload}
        empty={<DealroomsEmptyState />}
        contentContainerStyle={{ paddingHorizontal: useColumnEdge(12), paddingBottom: useTabBarInset() + 20 }}
      />
    </RowTransitionMs>
  )
})

const keyOf = ({ key }: DealRow) => key
const kindOf = ({ kind }: DealRow) => kind
