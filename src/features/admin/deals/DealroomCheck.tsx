/*
 * Shows the deals of all users as cards in a console modal and opens a deal's chat when its number
 * is pressed. The query passes the answer through `readAdminDeals`, which also sorts it, so the
 * list renders rows in the order it gets them. A failed load is passed to the list and, if rows
 * are already there, also to a note above them.
 */
import Handshake from 'lucide-react-native/icons/handshake'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { request } from '@/core/api'
import { navigate } from '@/core/navigation'
import { useUserQuery } from '@/core/query'
import { haptic } from '@/platform/haptics'
import { Card, ListPage, Text, Touchable, useInsets } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { StaleNote } from '../shared/StaleNote'
import { type AdminDeal, readAdminDeals } from './adminDeal'

/** The deal rooms of all users, to read along. */
export const AdminDealroomCheckModal = (area: ConsoleAreaProps) => (
  <ConsoleModal {...area} title="Dealroom Check">
    <Deals />
  </ConsoleModal>
)

function Deals() {
  const insets = useInsets()
  const { data, error, refetch } = useUserQuery({
    key: ['admin-deals'],
    // The reader needs the viewer's id to leave it out when it describes a deal's parties by their
    // ids.
    load: ({ token, userId }, signal) =>
      request('/api/mobile/v1/deals', { token, signal, read: answer => readAdminDeals(answer, userId) }),
  })
  // Falsy without an error, otherwise the text for both the note and the list.
  const failure = error && consoleFailureText(error, 'Nie udało się pobrać listy dealroomów.')
  return (
    <ListPage
      rows={data}
      keyOf={({ key }) => key}
      renderItem={({ item }) => <DealCard deal={item} />}
      header={
        <View style={styles.head}>
          <Text variant="caption">
            Lista wszystkich dealroomów i stron uczestniczących. Kliknij numer, aby otworzyć podgląd.
          </Text>
          {data && <StaleNote failure={failure} />}
        </View>
      }
      empty={{ icon: Handshake, title: 'Brak dealroomów.' }}
      failure={failure}
      onRefresh={refetch}
      contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
    />
  )
}

/**
 * Skips the list's re-renders as long as `deal` is the same object. A deal without an id shows
 * `#?`, and its number can't be pressed.
 */
const DealCard = memo(function DealCard({ deal }: { deal: AdminDeal }) {
  const { id, parties, status, offerId } = deal
  return (
    <Card style={styles.card}>
      <Touchable disabled={id === null} onPress={() => open(deal)} hitSlop={12} style={styles.number}>
        <Text variant="heading" color="info">{`#${id ?? '?'}`}</Text>
      </Touchable>
      <Text variant="label">{`Strony: ${parties}`}</Text>
      <Text variant="caption">{`Status: ${status || '-'}${offerId === null ? '' : ` • Oferta #${offerId}`}`}</Text>
    </Card>
  )
})

function open({ id, offerId, title }: AdminDeal) {
  // The card already disables the press. This check also narrows `id` to a number for the route.
  if (id === null) return
  haptic('selection')
  // An untitled deal 17 opens as "Transakcja #17".
  navigate('DealroomChat', { dealId: id, offerId: offerId ?? undefined, title: title || `Transakcja #${id}` })
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 8, paddingBottom: 12 },
  card: { gap: 4, marginBottom: 12 },
  number: { alignSelf: 'flex-start' },
})
