import MessagesSquare from 'lucide-react-native/icons/messages-square'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useI18n } from '@/core/i18n'
import { TAB_PAGE_END } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { type ContactThread } from '@/domain/messages'
import { haptic } from '@/platform/haptics'
import { Button, Card, EmptyState, ListPage, Text } from '@/ui'

import { useFloatingChatsStore } from '../dock/floatingChats'
import { openThread } from './openThread'
import { CARD_GAP, SortableThreads } from './SortableThreads'
import { ThreadCard } from './ThreadCard'
import { useContactThreadPrefsStore } from './threadPrefs'
import { useListedThreads } from './useListedThreads'

/** The direct chats of the user. He can open, order, rename and delete them. */
export function ContactThreadsList() {
  const userId = useAuthStore(state => state.user?.id)
  return <Threads key={userId} isGuest={userId === undefined} />
}

function Threads({ isGuest }: { isGuest: boolean }) {
  const { t } = useI18n()
  const { threads, isLoaded, error, reload } = useListedThreads()
  /** The order while it is being edited: what comes in meanwhile waits. */
  const [editedIds, setEditedIds] = useState<readonly number[] | null>(null)
  useMirrorInDock(threads, editedIds !== null)

  if (editedIds) {
    const edited = editedIds.flatMap(id => threads.find(thread => thread.id === id) ?? [])
    const finish = () => {
      haptic('selection')
      setEditedIds(null)
      void useContactThreadPrefsStore.getState().setOrder(edited.map(({ id }) => id))
    }
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <Toolbar hint={t('contact.list.editHint')} button={t('contact.list.done')} onPress={finish} />
        <SortableThreads threads={edited} onSort={setEditedIds} />
      </ScrollView>
    )
  }
  const edit = () => {
    haptic('selection')
    setEditedIds(threads.map(({ id }) => id))
  }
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
              <Text variant="caption" align="center">
                {t('contact.empty.hint')}
              </Text>
            }
          />
        </Card>
      }
      contentContainerStyle={styles.content}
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

/** The first chats of the list wait in the dock, too. A list that was never anything but empty leaves it alone. */
function useMirrorInDock(threads: readonly ContactThread[], isEditing: boolean) {
  const hasShown = useRef(false)
  useEffect(() => {
    hasShown.current ||= threads.length > 0
    if (!isEditing && hasShown.current) useFloatingChatsStore.getState().syncEntries(threads.map(({ id }) => id))
  }, [threads, isEditing])
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: TAB_PAGE_END + 20 },
  row: { paddingBottom: CARD_GAP },
  toolbar: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  hint: { flex: 1 },
})
