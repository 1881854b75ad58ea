import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { memo } from 'react'
import { StyleSheet } from 'react-native'

import { type ContactThread } from '@/domain/messages'
import { Card, CountBadge, Icon } from '@/ui'

import { ThreadSummary, useCardHeight } from './ThreadSummary'

type ThreadCardProps = { thread: ContactThread; onOpen: (thread: ContactThread) => void }

export const ThreadCard = memo(function ThreadCard({ thread, onOpen }: ThreadCardProps) {
  const height = useCardHeight()
  return (
    <Card onPress={() => onOpen(thread)} style={[cardStyles.card, { height }]}>
      <ThreadSummary thread={thread} />
      {thread.unread > 0 ? (
        <CountBadge count={thread.unread} max={9} />
      ) : (
        <Icon icon={ChevronRight} size={18} color="textFaint" />
      )}
    </Card>
  )
})

export const cardStyles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12, paddingHorizontal: 14 },
})
