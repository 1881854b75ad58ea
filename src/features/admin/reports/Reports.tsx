import Flag from 'lucide-react-native/icons/flag'
import { useCallback, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { request } from '@/core/api'
import { useLastDefined } from '@/core/hooks'
import { useUserQuery } from '@/core/query'
import { ListPage, SegmentedControl, Text, useInsets, withHaptic } from '@/ui'

import { ChipChoice } from '../shared/ChipChoice'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { StaleNote } from '../shared/StaleNote'
import { type AdminUser } from '../users/adminUser'
import { UserCard } from '../users/card/UserCard'
import { categories, groupReports, listReports, readReports, type ReportRow } from './contentReport'
import { describeReportFailure, REPORTS_KEY, REPORTS_PATH, useReportWork } from './reportActions'
import { ReportCard } from './ReportCard'

const tabs = [
  { value: 'PENDING', title: 'Oczekujące', color: 'danger' },
  { value: 'IN_REVIEW', title: 'W toku', color: 'danger' },
  { value: 'ARCHIVED', title: 'Archiwum', color: 'danger' },
] as const

const targets = [
  { value: 'ALL', title: 'Wszystkie' },
  { value: 'OFFER', title: 'Oferty' },
  { value: 'USER', title: 'Użytkownicy' },
] as const

type Shown = { tab: (typeof tabs)[number]['value']; target: (typeof targets)[number]['value'] }

/** Reports by users about listings and each other. */
export function AdminContentReportsModal(area: ConsoleAreaProps) {
  // Held here, because the modal's content unmounts when it closes.
  const [shown, setShown] = useState<Shown>({ tab: 'PENDING', target: 'ALL' })
  const change = (change: Partial<Shown>) => {
    useReportWork.setState({ openId: null })
    setShown({ ...shown, ...change })
  }
  return (
    <ConsoleModal {...area} title="Zgłoszenia UGC" subtitle="Oferty i użytkownicy · reaguj na bieżąco">
      <Reports shown={shown} onChange={change} />
    </ConsoleModal>
  )
}

type ReportsProps = { shown: Shown; onChange: (change: Partial<Shown>) => void }

function Reports({ shown: { tab, target }, onChange }: ReportsProps) {
  const insets = useInsets()
  const { data, error, refetch } = useUserQuery({
    key: [REPORTS_KEY, tab, target],
    load: ({ token }, signal) =>
      request(`${REPORTS_PATH}?status=${tab}&targetType=${target}`, {
        token,
        signal,
        read: readReports,
        headers: { 'Cache-Control': 'no-cache' },
      }),
    showsListings: true,
  })
  const failure = error && describeReportFailure(error)
  const isNew = tab === 'PENDING'
  const [shownUser, setShownUser] = useState<AdminUser | null>(null)
  const lastUser = useLastDefined(shownUser)
  const rows = useMemo(() => data && (isNew ? groupReports : listReports)(data), [data, isNew])
  const renderItem = useCallback(
    ({ item }: { item: ReportRow }) =>
      item.kind === 'category' ? (
        <CategoryHeading {...item} />
      ) : (
        <ReportCard report={item.report} isNew={isNew} onShowUser={setShownUser} />
      ),
    [isNew],
  )
  return (
    <>
      <ListPage
        // Each list begins at its top.
        key={`${tab} ${target}`}
        rows={rows}
        keyOf={row => (row.kind === 'category' ? row.category : row.report.id)}
        getItemType={row => row.kind}
        renderItem={renderItem}
        header={
          <View style={styles.head}>
            <ChipChoice options={tabs} value={tab} onChange={next => onChange({ tab: next })} />
            <SegmentedControl
              kind="choice"
              ink="danger"
              options={targets}
              value={target}
              onChange={withHaptic('selection', next => onChange({ target: next }))}
            />
            {data && <StaleNote failure={failure} />}
          </View>
        }
        empty={{ icon: Flag, title: 'Brak zgłoszeń w tej zakładce.' }}
        failure={failure}
        onRefresh={refetch}
        hasFields
        contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
      />
      {lastUser && <UserCard user={lastUser} isOpen={shownUser !== null} onClose={() => setShownUser(null)} />}
    </>
  )
}

function CategoryHeading({ category, count }: Extract<ReportRow, { kind: 'category' }>) {
  const { title, color } = categories[category]
  return (
    <Text variant="overline" color={color} style={styles.heading}>
      {`${title} (${count})`}
    </Text>
  )
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 12, paddingBottom: 12 },
  heading: { paddingBottom: 8 },
})
