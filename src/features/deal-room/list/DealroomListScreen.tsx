import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootStackParamList } from '@/core/navigation'
import { promptPushNotificationsForMessagesTab } from '@/core/push'
import { useAuthStore } from '@/core/session'
import { useContactThreads } from '@/data/contactThreads'
import { useUnreadBadgeStore } from '@/data/counters'
import { type DealCounterparty } from '@/domain/deals'
import { ContactThreadsList } from '@/features/messages'
import { usePersonTrail } from '@/listing-ui/person'
import { SegmentedControl, TitledPage, useColumnEdge, withHaptic } from '@/ui'

import { DealList } from './DealList'
import { PartnerCard } from './PartnerCard'

type MessagesSegment = 'contact' | 'dealrooms'

/** The messages tab, which is also a page of its own: deals on one side, direct chats on the other. */
export function DealroomListScreen() {
  const navigation = useNavigation()
  const { params } = useRoute<RouteProp<RootStackParamList, 'DealroomList'>>()
  const { t } = useI18n()
  const token = useAuthStore(state => state.token)
  // Used as a key: profiles that are open over the deals close when the user changes.
  const userId = useAuthStore(state => state.user?.id)
  const [segment, setSegment] = useState<MessagesSegment>('dealrooms')
  const contactCount = useUnreadBadgeStore(state => state.unreadContactCount)
  const dealCount = useUnreadBadgeStore(state => state.unreadDealCount)

  // The parameter stays with the page, so it selects the segment again at each focus.
  const wanted = params?.messagesSegment
  useOnFocus(() => {
    if (wanted === 'contact' || wanted === 'dealrooms') setSegment(wanted)
  }, wanted)
  useOnFocus(() => void promptPushNotificationsForMessagesTab(token), token)

  const names = { contact: t('contact.brand'), dealrooms: t('contact.brandDealrooms') }
  const choose = withHaptic('selection', setSegment)
  const goBack = withHaptic('selection', () => navigation.goBack())
  return (
    <TitledPage title={names[segment]} subtitle={t('tabs.messages')} onBack={goBack}>
      <SegmentedControl
        options={[
          { value: 'contact', title: names.contact, count: contactCount },
          { value: 'dealrooms', title: names.dealrooms, count: dealCount },
        ]}
        value={segment}
        onChange={choose}
        style={[styles.segments, { marginHorizontal: useColumnEdge(16) }]}
      />
      {segment === 'contact' ? (
        <ContactThreadsList />
      ) : (
        <>
          <ThreadPolling />
          <DealSegment key={userId} />
        </>
      )}
    </TitledPage>
  )
}

/** Keeps the unread count of direct chats fresh while their list, which polls by itself, isn't shown. */
function ThreadPolling() {
  useContactThreads({ refetchInterval: 5000 })
  return null
}

/** The user's deals, and the public profiles of the people in them. */
function DealSegment() {
  const trail = usePersonTrail()
  const [partner, setPartner] = useState<DealCounterparty>()
  // Stable, because a new function would re-render every card. `trail.open` always does the same.
  const [openPartner] = useState(() => (person: DealCounterparty) => {
    setPartner(person)
    trail.open(person.id ?? 0)
  })
  return (
    <>
      <DealList onOpenPartner={openPartner} />
      <PartnerCard trail={trail} partner={partner} />
    </>
  )
}

const styles = StyleSheet.create({ segments: { marginBottom: 8 } })
