import MessagesSquare from 'lucide-react-native/icons/messages-square'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useScreenFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type ContactThread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import { Button, Card, EmptyState, ListPage, SignInButton, Text, useColumnEdge, useTabBarInset, withHaptic } from '@/ui'

import { useFloatingChatsStore } from '../dock/floatingChats'
import { openThread } from './openThread'
import { CARD_GAP, SortableThreads } from './SortableThreads'
import { ThreadCard } from './ThreadCard'
import { useContactThreadPrefsStore } from './threadPrefs'
import { useListedThreads } from './useListedThreads'

/** The direct chats of the user, to open, order, rename and delete. */
export function ContactThreadsList() {
  const userId = useAuthStore(state => state.user?.id)
  return <Threads key={userId} isGuest={userId === undefined} />
}

function Threads({ isGuest }: { isGuest: boolean }) {
  const { t } = useI18n()
  const { threads, isLoaded, error, reload } = useListedThreads()
  /** The order while it is being edited. New threads appear only afterwards. */
  const [editedIds, setEditedIds] = useState<readonly number[] | null>(null)
  useMirrorInDock(threads, editedIds !== null)
  const content = { paddingHorizontal: useColumnEdge(16), paddingBottom: useTabBarInset() + 20 }

  if (editedIds) {
    const edited = editedIds.flatMap(id => threads.find(thread => thread.id === id) ?? [])
    const { setOrder } = useContactThreadPrefsStore.getState()
    const finish = () => {
      haptic('selection')
      setEditedIds(null)
      void setOrder(edited.map(({ id }) => id))
    }
    // Saves each move at once, because the user may leave without pressing "done".
    const sort = (threadIds: readonly number[]) => {
      setEditedIds(threadIds)
      void setOrder(threadIds)
    }
    return (
      <ScrollView scrollsToTop={false} contentContainerStyle={content}>
        <Toolbar hint={t('contact.list.editHint')} button={t('common.done')} onPress={finish} />
        <SortableThreads threads={edited} onSort={sort} />
      </ScrollView>
    )
  }
  const edit = withHaptic('selection', () => setEditedIds(threads.map(({ id }) => id)))
  return (
    <ListPage
      rows={isLoaded || isGuest ? threads : undefined}
      keyOf={keyOf}
      renderItem={renderThread}
      failure={error && failureText(error)}
      onRefresh={reload}
      header={
        threads.length > 0 ? (
          <Toolbar hint={t('contact.list.manageHint')} button={t('contact.list.edit')} onPress={edit} />
        ) : undefined
      }
      empty={
        <Card>
          <EmptyState
            icon={MessagesSquare}
            title={t('contact.empty.title')}
            text={t('contact.empty.subtitle')}
            action={
              <View style={styles.ways}>
                <Text variant="caption" align="center">
                  {t('contact.empty.hint')}
                </Text>
                {isGuest && <SignInButton />}
              </View>
            }
          />
        </Card>
      }
      contentContainerStyle={content}
    />
  )
}

const keyOf = ({ id }: ContactThread) => String(id)

const renderThread = ({ item }: { item: ContactThread }) => (
  <View style={styles.row}>
    <ThreadCard thread={item} onOpen={openThread} />
  </View>
)

type ToolbarProps = { hint: string; button: string; onPress: () => void }

const Toolbar = ({ hint, button, onPress }: ToolbarProps) => (
  <View style={styles.toolbar}>
    <Text variant="caption" style={styles.hint}>
      {hint}
    </Text>
    <Button title={button} kind="soft" size="small" onPress={onPress} />
  </View>
)

/**
 * While the list is focused, its first chats are also in the dock; elsewhere the dock has those opened last. A list
 * that has always been empty doesn't change the dock.
 */
function useMirrorInDock(threads: readonly ContactThread[], isEditing: boolean) {
  const isFocused = useScreenFocus()
  const hasShown = useRef(false)
  useEffect(() => {
    hasShown.current ||= threads.length > 0
    if (isEditing || !isFocused || !hasShown.current) return
    useFloatingChatsStore.getState().syncEntries(threads.map(({ id }) => id))
  }, [threads, isEditing, isFocused])
}

const styles = StyleSheet.create({
  row: { paddingBottom: CARD_GAP },
  toolbar: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  hint: { flex: 1 },
  ways: { alignItems: 'center', gap: 16 },
})
