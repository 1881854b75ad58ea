import UsersIcon from 'lucide-react-native/icons/users'
import { useCallback, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useLastDefined } from '@/core/hooks'
import { ListPage, Spinner, useInsets } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { StaleNote } from '../shared/StaleNote'
import { type AdminUser } from './adminUser'
import { UserCard } from './card/UserCard'
import { UserFacts } from './UserFacts'
import { everybody, newestFirst, type UsersShown } from './userFilter'
import { UserRow } from './UserRow'
import { UserTools } from './UserTools'
import { refetchUsers, useUsers } from './useUsers'

/** All accounts of the marketplace. Each opens its user's card. */
export function AdminUsersModal(area: ConsoleAreaProps) {
  // Held here, because the modal's content unmounts when it closes.
  const [shown, setShown] = useState<UsersShown>({ query: newestFirst, filter: everybody })
  return (
    <ConsoleModal {...area} title="Centrum użytkowników" subtitle="Analityka kont i aktywności">
      <Users shown={shown} onChange={setShown} />
    </ConsoleModal>
  )
}

function Users({ shown, onChange }: { shown: UsersShown; onChange: (shown: UsersShown) => void }) {
  const insets = useInsets()
  const { rows, isLoading, failure, loadMore } = useUsers(shown)
  const [opened, setOpened] = useState<AdminUser | null>(null)
  const lastOpened = useLastDefined(opened)
  const renderItem = useCallback(({ item }: { item: AdminUser }) => <UserRow user={item} onOpen={setOpened} />, [])
  const reason = failure && consoleFailureText(failure, 'Nie udało się pobrać listy użytkowników.')
  const closeCard = () => {
    setOpened(null)
    // Listings may have been moderated in the card.
    void refetchUsers()
  }
  const count = (passes: (user: AdminUser) => boolean) => rows?.filter(passes).length ?? '—'
  return (
    <>
      <ListPage
        rows={rows}
        keyOf={({ id }) => String(id)}
        renderItem={renderItem}
        header={
          <View style={styles.head}>
            <UserFacts
              facts={[
                { label: 'Lista', value: rows?.length ?? '—' },
                { label: 'Zweryf.', value: count(({ isVerified }) => isVerified) },
                { label: 'Radar', value: count(({ isRadarOn }) => isRadarOn) },
                { label: 'Agenci', value: count(({ role }) => role === 'AGENT') },
              ]}
            />
            <UserTools shown={shown} count={rows?.length} onChange={onChange} />
            {rows && <StaleNote failure={reason} />}
          </View>
        }
        empty={{ icon: UsersIcon, title: 'Brak użytkowników dla tych filtrów.' }}
        failure={reason}
        onRefresh={refetchUsers}
        hasFields
        onEndReached={loadMore}
        ListFooterComponent={rows && isLoading ? <Spinner /> : undefined}
        contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
      />
      {lastOpened && <UserCard user={lastOpened} isOpen={opened !== null} onClose={closeCard} />}
    </>
  )
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 10, paddingBottom: 12 },
})
