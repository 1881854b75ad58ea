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

type HubTab<Tab extends string> = { value: Tab; title: string; /** When there is nothing to list. */ empty: string }

type EventHubProps<Tab extends string, Row> = Pick<
  ListPageProps<Row>,
  'rows' | 'keyOf' | 'renderItem' | 'onRefresh'
> & {
  title: string
  subtitle: string
  icon: IconGlyph
  color: AnyColor
  /** The first one is for everybody, the others show what belongs to the user. */
  tabs: readonly HubTab<Tab>[]
  tab: Tab
  onTabChange: (tab: Tab) => void
  createTitle: string
  onCreate: () => void
  failure: Failure | null
}

/** Others bid, book and call off while the user reads. */
export const HUB_MS = 15_000

/** All events of one kind, those of the user, and the way to a new one. */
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
        // Each tab begins at its top.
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
