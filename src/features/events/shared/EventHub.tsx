import Plus from 'lucide-react-native/icons/plus'
import { StyleSheet, View } from 'react-native'

import { type Failure, failureText } from '@/core/api'
import { useAuthStore } from '@/core/session'
import {
  type AnyColor,
  Button,
  type IconGlyph,
  ListPage,
  type ListPageProps,
  SegmentedControl,
  SignInButton,
  Text,
  useColumnEdge,
} from '@/ui'

import { EventPage } from './EventPage'

type HubTab<Tab extends string> = { value: Tab; title: string; /** Shown when the list is empty. */ empty: string }

type EventHubProps<Tab extends string, Row> = Pick<
  ListPageProps<Row>,
  'rows' | 'keyOf' | 'renderItem' | 'onRefresh'
> & {
  title: string
  subtitle: string
  icon: IconGlyph
  color: AnyColor
  /** The first tab is for everybody, the others need a signed-in user. */
  tabs: readonly HubTab<Tab>[]
  tab: Tab
  onTabChange: (tab: Tab) => void
  createTitle: string
  onCreate: () => void
  failure: Failure | null
}

/** Polling interval. Other users bid, book and cancel at any time. */
export const HUB_MS = 15_000

/** Lists all events of one kind and the user's own ones, and leads to the form for a new one. */
export function EventHub<Tab extends string, Row>(props: EventHubProps<Tab, Row>) {
  const { title, subtitle, icon, color, tabs, tab, onTabChange, createTitle, onCreate, failure, rows, ...list } = props
  const isGuest = useAuthStore(state => state.user === null)
  const isForUser = isGuest && tab !== tabs[0]?.value
  const empty = tabs.find(({ value }) => value === tab)?.empty ?? ''
  const paddingHorizontal = useColumnEdge(16)
  return (
    <EventPage title={title}>
      <View style={[styles.head, { paddingHorizontal }]}>
        <Text variant="caption">{subtitle}</Text>
        <SegmentedControl options={tabs} value={tab} onChange={onTabChange} ink={color} />
        <Button title={createTitle} icon={Plus} kind="soft" color={color} onPress={onCreate} />
      </View>
      <ListPage
        // Each tab starts at the top of its list.
        key={tab}
        {...list}
        rows={isForUser ? [] : rows}
        failure={failure && failureText(failure)}
        empty={{ icon, title: empty, action: isForUser ? <SignInButton /> : undefined }}
        contentContainerStyle={{ paddingHorizontal, paddingBottom: 120 }}
      />
    </EventPage>
  )
}

const styles = StyleSheet.create({ head: { gap: 12, paddingBottom: 12 } })
