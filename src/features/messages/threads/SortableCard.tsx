import GripVertical from 'lucide-react-native/icons/grip-vertical'
import Pencil from 'lucide-react-native/icons/pencil'
import Trash from 'lucide-react-native/icons/trash-2'
import { Platform, StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { type ContactThread } from '@/domain/messages'
import { adjustableProps, Card, Icon, IconButton, type TileDrag, Touchable, useTileDrag } from '@/ui'

import { cardStyles } from './ThreadCard'
import { ThreadSummary } from './ThreadSummary'
import { useThreadName } from './threadTexts'

type SortableCardProps = Omit<TileDrag, 'corner' | 'restMs'> & {
  thread: ContactThread
  top: number
  height: number
  /** Number of places to move down; negative for up. */
  onShift: (by: number) => void
  onRename: () => void
  onDelete: () => void
}

/** A direct chat that can be moved, renamed and deleted. */
export function SortableCard(props: SortableCardProps) {
  const { thread, top, height, onShift, onRename, onDelete } = props
  const { t } = useI18n()
  const name = useThreadName(thread)
  const { gesture, place } = useTileDrag({ ...props, corner: { x: 0, y: top }, restMs: 120 })
  return (
    <Animated.View style={[styles.place, place]}>
      <Card style={[cardStyles.card, styles.card, { height }]}>
        <GestureDetector gesture={gesture}>
          <View
            aria-label={t('contact.list.move', { name })}
            {...adjustableProps(up => onShift(-up))}
            // Browsers require a value for sliders, so the handle is a button there.
            role={Platform.OS === 'web' ? 'button' : undefined}
            style={styles.handle}
          >
            <Icon icon={GripVertical} size={20} color="textMuted" />
          </View>
        </GestureDetector>
        <Touchable onPress={onRename} style={styles.body}>
          <ThreadSummary thread={thread} />
        </Touchable>
        <IconButton
          icon={Pencil}
          label={t('contact.list.rename', { name })}
          size={34}
          color="textMuted"
          onPress={onRename}
        />
        <IconButton
          icon={Trash}
          label={t('contact.list.delete', { name })}
          size={34}
          color="danger"
          onPress={onDelete}
        />
      </Card>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, top: 0 },
  card: { gap: 0, paddingHorizontal: 8 },
  handle: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', width: 28 },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
})
