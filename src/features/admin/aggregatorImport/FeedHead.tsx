/*
 * Draws the controls above the list of listings that can be imported: login state, filters, export
 * fields, a quick pick of the newest listings, and a reload button. The feed, the selection and
 * the typed owner and commission come in as props, and edits go back through their callbacks, so
 * the only state kept here is whether the section of imported listings is open. A filter change
 * clears the selection before it reaches the feed. Listings that are already imported are split
 * off into that section, and the last heading counts the rest.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert'
import CircleCheck from 'lucide-react-native/icons/circle-check'
import RotateCw from 'lucide-react-native/icons/rotate-cw'
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'
import { settings } from '@/settings'
import { Banner, Button, Card, Collapsible, IconButton, SegmentedControl, SideBySide, Text, TextField } from '@/ui'

import { consoleFailureText } from '../shared/consoleFailureText'
import { StaleNote } from '../shared/StaleNote'
import { MAX_SELECTED } from './feedApi'
import { type FeedFilter, type FeedListing } from './feedRecords'
import { type Feed } from './useFeed'
import { type Selection } from './useSelection'

/**
 * `as const` keeps the values as literals instead of `string`, so that they fit the kinds in
 * `FeedFilter`.
 */
const transactions = [
  { value: 'sale', title: 'Kupno' },
  { value: 'rent', title: 'Wynajem' },
] as const

const properties = [
  { value: 'apartment', title: 'Mieszkania' },
  { value: 'house', title: 'Domy' },
] as const

type FeedHeadProps = {
  feed: Feed
  selection: Selection
  /**
   * Goes to `StaleNote`, and only while `shown` has a value; without a loaded page this header
   * doesn't display it.
   */
  failure: string | null
  /** The id of the account that gets the listings, as typed. */
  owner: string
  onOwner: (text: string) => void
  /**
   * A percentage as typed. The header neither parses it nor checks its range, whereas
   * `ExportRequest` needs a number.
   */
  commission: string
  onCommission: (text: string) => void
}

/** Header above the listings: login, filters and settings of the import. */
export function FeedHead(props: FeedHeadProps) {
  const { feed, selection, failure, owner, onOwner, commission, onCommission } = props
  const { filter, login, shown } = feed
  // Each control passes just the half of the filter that it changes.
  const changeFilter = (change: Partial<FeedFilter>) => {
    haptic('selection')
    // An export request carries one property kind and one transaction kind for all its selections,
    // so listings chosen under the old filter must not stay chosen under the new one.
    selection.clear()
    feed.changeFilter(change)
  }
  // Empty until a page is there, which hides the section and makes the count below 0. With 20
  // listings, 6 of them imported, the headings show 6 and 14.
  const imported = shown?.listings.filter(({ isImported }) => isImported) ?? []
  // The quick pick gets the current `filter` passed in, and its field takes two digits, so it
  // accepts numbers above `MAX_SELECTED`. An empty message gives null, because a blank text would
  // still add a gap of 16.
  return (
    <View style={styles.head}>
      <Login login={login} />
      <Choice title="Transakcja">
        <SegmentedControl
          kind="choice"
          options={transactions}
          value={filter.transactionKind}
          onChange={transactionKind => changeFilter({ transactionKind })}
        />
      </Choice>
      <Choice title="Typ nieruchomości">
        <SegmentedControl
          kind="choice"
          options={properties}
          value={filter.propertyKind}
          onChange={propertyKind => changeFilter({ propertyKind })}
        />
      </Choice>
      <Choice title="Konfiguracja eksportu">
        <SideBySide>
          <TextField label="ID użytkownika" value={owner} onChangeText={onOwner} inputMode="numeric" />
          <TextField label="Prowizja %" value={commission} onChangeText={onCommission} inputMode="decimal" />
        </SideBySide>
      </Choice>
      <Choice title="Szybki wybór">
        <View style={styles.row}>
          <TextField
            aria-label="Liczba najnowszych ogłoszeń"
            value={selection.newestText}
            onChangeText={selection.setNewestText}
            inputMode="numeric"
            maxLength={2}
            style={styles.short}
          />
          <Button
            title="Wybierz najnowsze"
            kind="soft"
            isBusy={selection.isChoosing}
            onPress={() => void selection.chooseNewest(filter)}
            style={styles.grow}
          />
        </View>
        <Text variant="caption">
          {`Wybierz do ${MAX_SELECTED} ogłoszeń z Warszawy (OtoDom, OLX, Nieruchomości-Online).`}
        </Text>
      </Choice>
      {shown && <StaleNote failure={failure} />}
      {shown?.message ? <Text variant="caption">{shown.message}</Text> : null}
      {imported.length > 0 && <ImportedListings listings={imported} />}
      <View style={styles.row}>
        <Text variant="overline" role="heading" style={styles.grow}>
          {`Dostępne (${(shown?.listings.length ?? 0) - imported.length})`}
        </Text>
        <IconButton
          icon={RotateCw}
          label="Wczytaj listę ponownie"
          size={36}
          disabled={!login.isLoggedIn}
          onPress={() => void feed.renew()}
        />
      </View>
    </View>
  )
}

const Choice = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.choice}>
    <Text variant="overline">{title}</Text>
    {children}
  </View>
)

function Login({ login }: Pick<Feed, 'login'>) {
  const { isLoggedIn, isBusy, message, error } = login
  // The error comes first, then the service's message. `||` lets an empty message fall through to
  // the busy text, and the dash remains if nothing is going on. Colour and title depend on
  // `isLoggedIn` alone.
  const note = error ? consoleFailureText(error, 'Błąd sesji KEI') : message || (isBusy ? 'Logowanie…' : '—')
  return (
    <Banner
      tone={isLoggedIn ? 'success' : 'danger'}
      icon={isLoggedIn ? CircleCheck : CircleAlert}
      title={isLoggedIn ? `Połączono z ${settings.feedPanelHost}` : 'Brak sesji KEI'}
    >
      {note}
    </Banner>
  )
}

function ImportedListings({ listings }: { listings: readonly FeedListing[] }) {
  // Closed at first. The state is lost when the list becomes empty, because the parent then
  // removes this component.
  const [isOpen, setIsOpen] = useState(false)
  // An imported listing may come without a readable offer id; its card then leaves out that line.
  return (
    <Collapsible
      title={`Już w bazie (${listings.length})`}
      color="warning"
      isOpen={isOpen}
      onToggle={() => setIsOpen(!isOpen)}
    >
      <View style={styles.imported}>
        {listings.map(({ portalUrl, facts, address, offerId }) => (
          <Card key={portalUrl} style={styles.listing}>
            <Text variant="overline">{facts.join(' · ')}</Text>
            <Text variant="label">{address || 'Brak adresu'}</Text>
            {offerId !== null && <Text variant="caption" color="warning">{`Oferta #${offerId}`}</Text>}
          </Card>
        ))}
      </View>
    </Collapsible>
  )
}

const styles = StyleSheet.create({
  head: { gap: 16, paddingBottom: 8 },
  choice: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  short: { width: 72 },
  grow: { flex: 1 },
  imported: { gap: 8 },
  listing: { gap: 2, padding: 12, opacity: 0.75 },
})
