/*
 * Lists verification requests in three tabs by status and lets administrators approve or reject
 * the waiting ones. Approval runs straight from a card, while rejection first opens a sheet for
 * the reason; both end in the same task, so one busy flag covers them. The modal holds the chosen
 * tab, and `Checks` holds the query, the request being decided and the sheet's state.
 */
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { useUserQuery } from '@/core/query'
import { fetchAdminLegalVerificationQueue, legalVerificationFailureText } from '@/data/verification'
import { ListPage, useInsets } from '@/ui'

import { ChipChoice } from '../shared/ChipChoice'
import { type ConsoleAreaProps, ConsoleModal } from '../shared/ConsoleModal'
import { StaleNote } from '../shared/StaleNote'
import { CheckCard } from './CheckCard'
import { approveCheck, CHECKS_KEY, type LandRegisterCheck, rejectCheck, type Rejection } from './checks'
import { RejectionSheet } from './RejectionSheet'

/**
 * The values select the queue to fetch and are part of the query's key. Cards offer decisions in
 * the PENDING tab only.
 */
const tabs = [
  { value: 'PENDING', title: 'Do weryfikacji' },
  { value: 'REJECTED', title: 'Odrzucone' },
  { value: 'VERIFIED', title: 'Zatwierdzone' },
] as const

/** Kept until the sheet's closing animation has ended. */
type Refused = { check: LandRegisterCheck; isOpen: boolean; openedAt: number }

/**
 * Derived from `tabs`, so a new tab extends the type by itself.
 */
type Tab = (typeof tabs)[number]['value']

/** Owners' entries in the land register, which administrators compare with the register by hand. */
export function AdminLegalVerificationModal(area: ConsoleAreaProps) {
  // Held here, because the modal's content unmounts when it closes.
  const [tab, setTab] = useState<Tab>('PENDING')
  return (
    <ConsoleModal {...area} title="Weryfikacja prawna" subtitle="KW + nr lokalu z ofert · ręczna walidacja w EKW">
      <Checks tab={tab} onChange={setTab} />
    </ConsoleModal>
  )
}

/**
 * The list is keyed by tab and starts afresh at each change, but the task and the sheet live here,
 * outside it, so changing tabs doesn't reset them.
 */
function Checks({ tab, onChange }: { tab: Tab; onChange: (tab: Tab) => void }) {
  const insets = useInsets()
  const { t } = useI18n()
  // Each tab has its own key, so the rows of one queue aren't shown as those of another.
  const { data, error, refetch } = useUserQuery({
    key: [CHECKS_KEY, tab],
    load: ({ token }) => fetchAdminLegalVerificationQueue(tab, token),
  })
  const failure = error && legalVerificationFailureText(error, t)
  // Stays set after the decision, so a card counts as busy only if `isBusy` is true too.
  const [decided, setDecided] = useState<LandRegisterCheck | null>(null)
  const [refused, setRefused] = useState<Refused | null>(null)
  // Keeps `check` and `openedAt`. Clearing them would remove the sheet at once, and a new
  // `openedAt` would remount it, either way cutting off the closing animation.
  const closeSheet = () => setRefused(last => last && { ...last, isOpen: false })
  // A null `rejection` means approval.
  const { isBusy, run } = useTask(async (_isCurrent, check: LandRegisterCheck, rejection: Rejection | null) => {
    // Set before the request starts, so that the right card shows as busy.
    setDecided(check)
    const isDone = await (rejection ? rejectCheck(check, rejection, t) : approveCheck(check, t))
    // After a failed rejection the sheet stays open, so the reason and comment aren't lost and can
    // be sent again.
    if (isDone && rejection) closeSheet()
  })
  return (
    <>
      <ListPage
        // Each queue begins at its top.
        key={tab}
        rows={data}
        keyOf={({ offerId }) => String(offerId)}
        renderItem={({ item }) => (
          <CheckCard
            check={item}
            isWaiting={tab === 'PENDING'}
            isBusy={isBusy && decided?.offerId === item.offerId}
            isBlocked={isBusy}
            onApprove={() => void run(item, null)}
            onReject={() => setRefused({ check: item, isOpen: true, openedAt: Date.now() })}
          />
        )}
        extraData={[isBusy, decided]}
        header={
          <View style={styles.head}>
            <ChipChoice options={tabs} value={tab} onChange={onChange} />
            {data && <StaleNote failure={failure} />}
          </View>
        }
        empty={{
          icon: ShieldCheck,
          title: tab === 'PENDING' ? 'Brak zgłoszeń do weryfikacji.' : 'Brak ofert w tym widoku.',
        }}
        failure={failure}
        onRefresh={refetch}
        contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
      />
      {refused && (
        <RejectionSheet
          // Resets the reason and the comment at each opening.
          key={refused.openedAt}
          check={refused.check}
          isOpen={refused.isOpen}
          isBusy={isBusy}
          onClose={closeSheet}
          onReject={rejection => void run(refused.check, rejection)}
        />
      )}
    </>
  )
}

/**
 * The bottom padding is added in the component, because it depends on the device's insets.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 12, paddingBottom: 12 },
})
