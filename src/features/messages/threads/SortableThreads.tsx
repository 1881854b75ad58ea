import { useState } from 'react'
import { View } from 'react-native'

import { type ContactThread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import { moveItem } from '@/ui'

import { deleteThread } from './deleteThread'
import { RenameSheet } from './RenameSheet'
import { SortableCard } from './SortableCard'
import { useCardHeight } from './ThreadSummary'

export const CARD_GAP = 10

type SortableThreadsProps = { threads: readonly ContactThread[]; onSort: (threadIds: readonly number[]) => void }

/** The direct chats while their list is being edited. */
export function SortableThreads({ threads, onSort }: SortableThreadsProps) {
  const height = useCardHeight()
  const [drag, setDrag] = useState<{ key: string; index: number }>()
  const [renamedId, setRenamedId] = useState<number>()
  const renamed = threads.find(({ id }) => id === renamedId)

  const rows = threads.map(({ id }) => ({ key: String(id), id }))
  const places = (drag ? moveItem(rows, drag.key, drag.index) : rows).map(({ id }) => id)
  const keepInList = (index: number) => Math.min(rows.length - 1, Math.max(0, index))
  const move = (id: number, index: number) => onSort(moveItem(rows, String(id), keepInList(index)).map(row => row.id))

  const hover = (id: number, y: number) => {
    const index = keepInList(Math.round(y / (height + CARD_GAP)))
    if (!drag || drag.key !== String(id) || drag.index === index) return
    haptic('selection')
    setDrag({ ...drag, index })
  }
  const drop = (id: number) => {
    setDrag(undefined)
    if (drag) move(id, drag.index)
  }
  return (
    <View style={{ height: threads.length * (height + CARD_GAP) }}>
      {threads.map((thread, index) => (
        <SortableCard
          key={thread.id}
          thread={thread}
          top={places.indexOf(thread.id) * (height + CARD_GAP)}
          height={height}
          isLifted={drag?.key === String(thread.id)}
          onLift={() => setDrag({ key: String(thread.id), index })}
          onHover={(_x, y) => hover(thread.id, y)}
          onDrop={() => drop(thread.id)}
          onShift={by => move(thread.id, index + by)}
          onRename={() => setRenamedId(thread.id)}
          onDelete={() => void deleteThread(thread)}
        />
      ))}
      {renamed && <RenameSheet thread={renamed} onClose={() => setRenamedId(undefined)} />}
    </View>
  )
}
