/*
 * Shows the parts that pages are built from: grouped rows, a collapsible block and a list page
 * with a footer. The rows hold live inputs, whose state sits in the component around them. The
 * list sample switches between prepared data sets to show a filled, empty, waiting and failed
 * list. Its footer reports its height, which returns to the list as bottom padding.
 */
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down'
import Gavel from 'lucide-react-native/icons/gavel'
import Mail from 'lucide-react-native/icons/mail'
import Phone from 'lucide-react-native/icons/phone'
import Trees from 'lucide-react-native/icons/trees'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { wait } from '@/core/wait'

import { Button } from '../Button'
import { CountBadge } from '../indicators/CountBadge'
import { AmountField } from '../inputs/AmountField'
import { SegmentedControl } from '../inputs/SegmentedControl'
import { StepButtons } from '../inputs/StepButtons'
import { Switch } from '../inputs/Switch'
import { Collapsible } from '../page/Collapsible'
import { InfoGroup, InfoRow } from '../page/InfoRow'
import { ListPage } from '../page/ListPage'
import { SideBySide } from '../page/SideBySide'
import { StickyFooter } from '../page/StickyFooter'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { type ShowroomSection } from './Showroom'

const nothing = () => {}

/**
 * A row shows plain text through `value`, or hosts any control through `right`. Inputs inside a
 * row stay controlled from this component, as the row itself only places them.
 */
function Rows() {
  const [hasGarden, setHasGarden] = useState(true)
  // Text with a decimal comma, as typed in the field; it is never converted to a number here.
  const [area, setArea] = useState('64,5')
  // Kept as text, converted to a number for the step buttons and back again when they report a
  // change. Empty text would be passed as null instead of 0. The steps are -1 and 1, and the sign
  // alone picks the label: -1 gives "Mniej pokoi".
  const [rooms, setRooms] = useState('3')
  return (
    <>
      <InfoGroup title="Dane kontaktowe" footer="Numer widzą tylko strony transakcji.">
        <InfoRow
          icon={Phone}
          title="Telefon"
          value="+48 601 234 567"
          subtitle={
            <>
              <Text color="danger">Niepotwierdzony</Text> · dotknij, aby potwierdzić
            </>
          }
          onPress={nothing}
        />
        <InfoRow icon={Mail} color="info" title="E-mail" value="anna@example.com" />
        <InfoRow
          icon={Gavel}
          color="purple"
          hasWell
          title="Baza ofert"
          subtitle="4 do weryfikacji"
          right={<CountBadge count={4} />}
          onPress={nothing}
        />
      </InfoGroup>
      <InfoGroup title="Parametry">
        <InfoRow title="Prowizja agenta" value="2,5% · 31 225 zł brutto, płatna po podpisaniu umowy" />
        <InfoRow
          title="Powierzchnia"
          right={<AmountField isInline label="Powierzchnia" value={area} onChange={setArea} hasDecimals unit="m²" />}
        />
        <InfoRow
          title="Pokoje"
          right={
            <StepButtons
              value={rooms ? Number(rooms) : null}
              onChange={value => setRooms(String(value))}
              steps={[-1, 1]}
              labelOf={step => (step < 0 ? 'Mniej pokoi' : 'Więcej pokoi')}
            >
              <Text variant="strong">{rooms}</Text>
            </StepButtons>
          }
        />
        <InfoRow
          icon={Trees}
          title="Ogród"
          right={<Switch label="Ogród" value={hasGarden} onChange={setHasGarden} />}
        />
        <InfoRow
          icon={ArrowUpDown}
          title="Winda"
          disabled
          right={<Switch label="Winda" value={false} onChange={nothing} />}
        />
      </InfoGroup>
    </>
  )
}

function Collapsed() {
  // The open state is owned here and not by `Collapsible`, which only asks for a change through
  // `onToggle`. Without that handler the block would stay closed.
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Collapsible
      overline="Narzędzia"
      title="Dodatkowe parametry"
      subtitle="Miasto, mapa, typ, cena, metraż"
      right={<CountBadge count={2} />}
      isOpen={isOpen}
      onToggle={() => setIsOpen(!isOpen)}
    >
      <Text>Co było schowane.</Text>
    </Collapsible>
  )
}

/**
 * Props for the four states of the list. An empty array means loaded with no results, while
 * undefined means there are no rows to show yet; `failure` tells a failed load from a pending one.
 * The keys also form the type of `state` below. The 40 rows are repeated as the `count` of the
 * first option, so change both together.
 */
const lists = {
  rows: { rows: Array.from({ length: 40 }, (_, index) => `Oferta ${index + 1}`) },
  none: { rows: [] },
  waiting: { rows: undefined },
  failed: { rows: undefined, failure: 'Brak połączenia z serwerem.' },
}

/** A list page with a sticky footer. */
function Page() {
  // Colours depend on the theme, so they are added inline to the static `page` style.
  const { colors } = useTheme()
  // Picks the entry of `lists` that is spread into `ListPage`. `keyOf` uses the row's text as its
  // key, which works because the generated texts are all different.
  const [state, setState] = useState<keyof typeof lists>('rows')
  // Zero until the footer reports its height through `onHeight`. The value then becomes the bottom
  // padding of the list, so the last row can be scrolled clear of the footer. Measuring it avoids
  // a fixed number that would go stale when the footer's content changes.
  const [footHeight, setFootHeight] = useState(0)
  const [isBusy, setIsBusy] = useState(false)
  return (
    <View style={[styles.page, { backgroundColor: colors.background, borderColor: colors.border }]}>
      <SegmentedControl
        options={[
          { value: 'rows', title: 'Rows', count: 40 },
          { value: 'none', title: 'None' },
          { value: 'waiting', title: 'Waiting' },
          { value: 'failed', title: 'Failed' },
        ]}
        value={state}
        onChange={setState}
      />
      <ListPage
        {...lists[state]}
        keyOf={row => row}
        renderItem={({ item }) => <InfoRow title={item} />}
        onRefresh={() => wait(1000)}
        empty={{ icon: Gavel, title: 'Brak licytacji', text: 'Zajrzyj tu później.' }}
        contentContainerStyle={{ paddingBottom: footHeight }}
      />
      <StickyFooter onHeight={setFootHeight} inset={12}>
        <SideBySide>
          <Button title="Spotkanie" kind="quiet" onPress={nothing} />
          <Button title="Negocjuj cenę" isBusy={isBusy} onPress={() => setIsBusy(true)} />
        </SideBySide>
      </StickyFooter>
    </View>
  )
}

/**
 * The titles describe the samples, while the components behind them keep their own state, so one
 * section can't affect another.
 */
export const pageSections: ShowroomSection[] = [
  { title: 'Rows of a group', render: Rows },
  { title: 'Collapsible', render: Collapsed },
  { title: 'List page with a bar', render: Page },
]

/**
 * The fixed height gives the list a bounded area to scroll in, as it would have on a real screen.
 * `overflow: 'hidden'` cuts the content off at the rounded corners.
 */
const styles = StyleSheet.create({
  page: { height: 460, padding: 8, borderRadius: 20, borderWidth: 1, overflow: 'hidden' },
})
