import House from 'lucide-react-native/icons/house'
import RefreshCw from 'lucide-react-native/icons/refresh-cw'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { type Failure, failureText } from '@/core/api'
import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { type ListingStatusGroup, statusGroupColors } from '@/domain/listing'
import { ListingRow, StatusLight } from '@/listing-ui'
import { Button, fillOf, Icon, ListPage, LoopingView, Pill, SegmentedControl, Text, useTheme, withHaptic } from '@/ui'

import { type ManagedListing } from './useRepublished'

const groups = [
  { value: 'ACTIVE', name: 'active' },
  { value: 'PENDING', name: 'pending' },
  { value: 'ARCHIVED', name: 'archived' },
] as const

type ManagedListingsProps = {
  /** Undefined while loading. */
  listings: readonly ManagedListing[] | undefined
  group: ListingStatusGroup
  onGroupChange: (group: ListingStatusGroup) => void
  /** The list opens at this listing. */
  chosenId: number | null
  onManage: (id: number) => void
  failure: Failure | null
  onRefresh: () => Promise<unknown>
}

export function ManagedListings(props: ManagedListingsProps) {
  const { listings, group, onGroupChange, chosenId, onManage, failure, onRefresh } = props
  const { t } = useI18n()
  const theme = useTheme()
  const rows = listings?.filter(({ statusGroup }) => statusGroup === group)
  const choose = withHaptic('selection', onGroupChange)
  return (
    <>
      <SegmentedControl
        options={groups.map(({ value, name }) => ({ value, title: t(`profile.myOffers.tabs.${name}`) }))}
        value={group}
        onChange={choose}
        color={fillOf(theme, statusGroupColors[group])}
        style={styles.tabs}
      />
      <ListPage
        // Each tab begins at its top, or at the listing that the user comes back from.
        key={group}
        rows={rows}
        initialScrollIndex={Math.max(0, rows?.findIndex(({ id }) => id === chosenId) ?? 0)}
        keyOf={({ id }) => String(id)}
        renderItem={({ item }) => <ManagedRow listing={item} onManage={onManage} />}
        failure={failure && failureText(failure)}
        onRefresh={onRefresh}
        empty={{ icon: House, title: t('profile.myOffers.emptySection') }}
        contentContainerStyle={styles.list}
      />
    </>
  )
}

type ManagedRowProps = { listing: ManagedListing; onManage: (id: number) => void }

const ManagedRow = memo(function ManagedRow({ listing, onManage }: ManagedRowProps) {
  const { t } = useI18n()
  const { formatOffer } = useMoneyContext()
  const { id, title, cover, city, locationLine, statusGroup, isConfirming } = listing
  const manage = withHaptic('selection', () => onManage(id))
  return (
    <View style={styles.row}>
      <ListingRow
        id={id}
        title={title}
        photo={cover}
        highlight={formatOffer(listing).primary}
        place={locationLine || city || '—'}
      >
        {isConfirming && <Confirming />}
        <View style={styles.foot}>
          <StatusLight group={statusGroup} />
          <Text variant="badge" color={statusGroupColors[statusGroup ?? 'ARCHIVED']} style={styles.status}>
            {t(`profile.myOffers.status.${groups.find(({ value }) => value === statusGroup)?.name ?? 'archived'}`)}
          </Text>
          <Button
            title={t('profile.myOffers.manage')}
            label={`${t('profile.myOffers.manage')}: ${title}`}
            kind="soft"
            size="small"
            onPress={manage}
          />
        </View>
      </ListingRow>
    </View>
  )
})

function Confirming() {
  const { t } = useI18n()
  return (
    <View style={styles.confirming}>
      <Pill
        title={t('profile.sync.label')}
        color="info"
        left={
          <LoopingView motion={turn}>
            <Icon icon={RefreshCw} size={12} color="info" />
          </LoopingView>
        }
        pulse={{ opacity: 0.55, ms: 900 }}
      />
      <Text variant="caption" style={styles.status}>
        {t('profile.sync.statusConfirming')}
      </Text>
    </View>
  )
}

const turn = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 1400,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const

const styles = StyleSheet.create({
  tabs: { marginHorizontal: 20, marginTop: 4, marginBottom: 12 },
  list: { paddingHorizontal: 20, paddingBottom: 16 },
  row: { paddingBottom: 14 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  status: { flex: 1 },
  confirming: { flexDirection: 'row', alignItems: 'center', gap: 8 },
})
