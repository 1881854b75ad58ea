import Bell from 'lucide-react-native/icons/bell'
import ListChecks from 'lucide-react-native/icons/list-checks'
import { useCallback, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { request } from '@/core/api'
import { shareRecordsById, useUserQuery } from '@/core/query'
import { type ListingStatusGroup } from '@/domain/listing'
import { Banner, ListPage, SegmentedControl, useInsets, withHaptic } from '@/ui'

import { ChipChoice } from '../shared/ChipChoice'
import { consoleFailureText } from '../shared/consoleFailureText'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { formatCount } from '../shared/formatCount'
import { StaleNote } from '../shared/StaleNote'
import { type AdminListing, readAdminListings } from './adminListing'
import { MODERATED_KEY } from './decisions'
import { ModeratedListing, queueLooks } from './ModeratedListing'

const queues = (['PENDING', 'ACTIVE', 'ARCHIVED'] as const).map(value => ({ value, ...queueLooks[value] }))

const transactions = [
  { value: 'ALL', title: 'Wszystkie' },
  { value: 'SELL', title: 'Sprzedaż' },
  { value: 'RENT', title: 'Wynajem' },
] as const

type Shown = { queue: ListingStatusGroup; transaction: (typeof transactions)[number]['value'] }

/** Listings that wait for an administrator, that are on the market, and that have left it. */
export function AdminOffersModal(area: ConsoleAreaProps) {
  // Held here, because the modal's content unmounts when it closes.
  const [shown, setShown] = useState<Shown>({ queue: 'PENDING', transaction: 'ALL' })
  return (
    <ConsoleModal {...area} title="Weryfikacja Ofert">
      <Moderation shown={shown} onChange={change => setShown({ ...shown, ...change })} />
    </ConsoleModal>
  )
}

type ModerationProps = { shown: Shown; onChange: (change: Partial<Shown>) => void }

function Moderation({ shown: { queue, transaction }, onChange }: ModerationProps) {
  const insets = useInsets()
  const { data, error, refetch } = useUserQuery({
    key: [MODERATED_KEY, queue],
    load: ({ token }, signal) =>
      request(`/api/mobile/v1/admin/offers?status=${queue}`, {
        token,
        signal,
        read: readAdminListings,
        headers: { 'Cache-Control': 'no-cache' },
      }),
    structuralSharing: shareRecordsById<AdminListing>,
  })
  const failure = error && consoleFailureText(error, 'Nie udało się pobrać listy ofert.')
  const rows = useMemo(
    () => data?.filter(({ isForRent }) => transaction === 'ALL' || isForRent === (transaction === 'RENT')),
    [data, transaction],
  )
  const renderItem = useCallback(
    ({ item }: { item: AdminListing }) => <ModeratedListing listing={item} group={queue} />,
    [queue],
  )
  const waiting = queue === 'PENDING' ? (data?.length ?? 0) : 0
  return (
    <ListPage
      // Each queue begins at its top.
      key={queue}
      rows={rows}
      keyOf={keyOf}
      renderItem={renderItem}
      header={
        <View style={styles.head}>
          <ChipChoice options={queues} value={queue} onChange={next => onChange({ queue: next })} />
          <SegmentedControl
            kind="choice"
            options={transactions}
            value={transaction}
            onChange={withHaptic('selection', next => onChange({ transaction: next }))}
          />
          {waiting > 0 && (
            <Banner icon={Bell} tone="warning">
              {`${formatCount(waiting, 'oferta czeka', 'oferty czekają', 'ofert czeka')} na weryfikację`}
            </Banner>
          )}
          {data && <StaleNote failure={failure} />}
        </View>
      }
      empty={{ icon: ListChecks, title: 'Brak ofert dla tego filtra.' }}
      failure={failure}
      onRefresh={refetch}
      contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
    />
  )
}

const keyOf = ({ id }: AdminListing) => String(id)

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 12, paddingBottom: 12 },
})
