import Building from 'lucide-react-native/icons/building-2'
import Calendar from 'lucide-react-native/icons/calendar'
import Fingerprint from 'lucide-react-native/icons/fingerprint-pattern'
import LogIn from 'lucide-react-native/icons/log-in'
import Mail from 'lucide-react-native/icons/mail'
import Phone from 'lucide-react-native/icons/phone'
import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { useCallback, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { useLastDefined } from '@/core/hooks'
import { useUserQuery } from '@/core/query'
import { type ListingStatusGroup } from '@/domain/listing'
import { StatusLight } from '@/listing-ui'
import { Avatar, Banner, InfoGroup, InfoRow, ListPage, Pill, Text, useInsets } from '@/ui'

import { type AdminListing } from '../../listings/adminListing'
import { MODERATED_KEY } from '../../listings/decisions'
import { ModeratedListing, queueLooks } from '../../listings/ModeratedListing'
import { ConsoleModal } from '../../shared/ConsoleModal'
import { formatWarsawDate } from '../../shared/warsawDate'
import { type AdminUser, roleLook } from '../adminUser'
import { BuyerSection } from './BuyerSection'
import { cardOfKnownUser, loadUserCard, type UserCard as Card } from './loadUserCard'
import { useMissingCovers } from './useMissingCovers'

type UserCardProps = { user: AdminUser; isOpen: boolean; onClose: () => void }

/** All that administrators know about a user, in a modal above the list. */
export const UserCard = ({ user, isOpen, onClose }: UserCardProps) => (
  <ConsoleModal visible={isOpen} onClose={onClose} title="Karta Użytkownika">
    <Content key={user.id} known={user} />
  </ConsoleModal>
)

type Row = { kind: 'group'; group: ListingStatusGroup; count: number } | { kind: 'listing'; listing: AdminListing }

const groups = ['PENDING', 'ACTIVE', 'ARCHIVED'] as const

/** Leaves out listings with an unknown status. */
const groupListings = (listings: readonly AdminListing[]): Row[] =>
  groups.flatMap((group): Row[] => {
    const found = listings.filter(({ statusGroup }) => statusGroup === group)
    if (found.length === 0) return []
    return [
      { kind: 'group', group, count: found.length },
      ...found.map(listing => ({ kind: 'listing' as const, listing })),
    ]
  })

function Content({ known }: { known: AdminUser }) {
  const insets = useInsets()
  const { data, error, refetch } = useUserQuery({
    key: [MODERATED_KEY, 'user', known.id],
    load: (session, signal) => loadUserCard(known, session, signal),
  })
  const failure = useLastDefined(error)
  const makeshift = useMemo(() => (failure ? cardOfKnownUser(known) : undefined), [failure, known])
  const card = data ?? makeshift
  const rows = useMemo(() => card && groupListings(card.listings), [card])
  const covers = useMissingCovers(card?.listings)
  const renderItem = useCallback(
    ({ item }: { item: Row }) =>
      item.kind === 'group' ? (
        <GroupHeading {...item} />
      ) : (
        <ModeratedListing
          listing={item.listing}
          group={item.listing.statusGroup}
          cover={covers.get(item.listing.id)?.cover}
          isInCard
        />
      ),
    [covers],
  )
  return (
    <ListPage
      rows={rows}
      keyOf={row => (row.kind === 'group' ? row.group : String(row.listing.id))}
      getItemType={row => row.kind}
      renderItem={renderItem}
      extraData={covers}
      header={card && <Head card={card} isOutdated={card.isMakeshift || error !== null} />}
      empty={<Text variant="caption">Ten użytkownik nie posiada jeszcze ofert.</Text>}
      onRefresh={refetch}
      contentContainerStyle={{ ...styles.content, paddingBottom: insets.bottom + 24 }}
    />
  )
}

function GroupHeading({ group, count }: { group: ListingStatusGroup; count: number }) {
  const { title, color } = queueLooks[group]
  return (
    <View style={styles.heading}>
      <StatusLight group={group} />
      <Text variant="overline" color={color}>{`${title} (${count})`}</Text>
    </View>
  )
}

function Head({ card, isOutdated }: { card: Card; isOutdated: boolean }) {
  const { user, listings } = card
  const { id, name, avatar, email, phone, companyName, createdAt, lastLoginAt } = user
  return (
    <View style={styles.head}>
      {isOutdated && (
        <Banner icon={TriangleAlert} tone="warning">
          Nie udało się odświeżyć pełnej karty z serwera. Pokazuję dane z listy.
        </Banner>
      )}
      <View style={styles.hero}>
        <Avatar source={avatar} size={88} />
        <Text variant="title" numberOfLines={1}>
          {name || 'Brak imienia'}
        </Text>
        <View style={styles.role}>
          <Pill title={user.role} color={roleLook(user).color} isUpperCase />
        </View>
      </View>
      <InfoGroup title="Szczegóły konta">
        <InfoRow icon={Fingerprint} color="textMuted" title="ID konta" value={String(id)} />
        <InfoRow icon={Mail} color="info" title="Adres e-mail" subtitle={email} />
        <InfoRow icon={Phone} color="success" title="Telefon" value={phone || 'Brak'} />
        <InfoRow icon={Building} color="purple" title="Firma" value={companyName || '—'} />
        <InfoRow
          icon={Calendar}
          color="warning"
          title="Dołączył(a)"
          value={formatWarsawDate(createdAt, 'D MMMM YYYY') ?? 'Brak danych'}
        />
        <InfoRow
          icon={LogIn}
          color="success"
          title="Ostatnie logowanie"
          value={formatWarsawDate(lastLoginAt, 'D.MM.YYYY, HH:mm') ?? 'Brak danych'}
        />
      </InfoGroup>
      <BuyerSection card={card} />
      <Text variant="heading">{`Ogłoszenia (${listings.length})`}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4 },
  head: { gap: 18, paddingBottom: 12 },
  hero: { alignItems: 'center', gap: 8 },
  role: { flexDirection: 'row' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingBottom: 10 },
})
