/*
 * Builds the list of showroom sections for the listing components: each entry has a title and a
 * function that renders samples. Sections from the price, place and person folders are spread in
 * between the ones defined here. The samples use fixed data, and the few that need interaction
 * keep their own local state. Handlers that have nothing to show share one empty function.
 */
import Gavel from 'lucide-react-native/icons/gavel'
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { parseOfferLegalVerificationView } from '@/domain/verification'
import { Button, Pill, Text } from '@/ui'
import { samplePhoto } from '@/ui/showroom/samplePhoto'

import { LandRegisterField } from './ownerVerification'
import { VerificationRequestSheet } from './ownerVerification/VerificationRequestSheet'
import { VerificationStatusCard } from './ownerVerification/VerificationStatusCard'
import { ClosedOfferOverlay, LegalVerifiedShieldBadge } from './page'
import { personSections } from './person/showroom'
import { placeSections } from './place/showroom'
import { priceSections } from './price/showroom'
import { amenityFacts, conditionFacts, type Fact, ListingRow, propertyTypeFacts, StatusLight } from '.'

/**
 * Fills the handlers of samples in which a press should have no effect.
 */
const nothing = () => {}

function Facts() {
  const { t } = useI18n()
  // The wide type Fact<string> lets lists with different sets of names share one array.
  const lists: readonly (readonly Fact<string>[])[] = [
    amenityFacts.page,
    amenityFacts.editor,
    propertyTypeFacts.search,
    conditionFacts.editor,
  ]
  // The index can serve as the key because the lists never change their order or number.
  return lists.map((facts, index) => (
    <View key={index} style={styles.facts}>
      {facts.map(({ name, title, icon }) => (
        <Pill key={name} title={t(title)} icon={icon} size="large" />
      ))}
    </View>
  ))
}

function ListingRows() {
  // Only the last two rows, with the ids 3 and 4, take part in the choice. It starts at 3, so one
  // chosen and one unchosen row are visible side by side. Those rows get setChosen itself as
  // onPress, so the value a row passes to it becomes the chosen id.
  const [chosen, setChosen] = useState(3)
  return (
    <>
      <ListingRow
        id={1}
        title="Słoneczne trzy pokoje przy parku, z ogrodem i miejscem w garażu podziemnym"
        photo={samplePhoto}
        transaction="SELL"
        place="1 249 000 zł • Kraków, Stare Podgórze"
        note="Autor: anna@example.com"
        state={<Pill title="Do weryfikacji" isUpperCase color="warning" />}
        onPress={nothing}
      >
        <View style={styles.facts}>
          <Button size="small" kind="soft" title="Akceptuj" onPress={nothing} />
          <Button size="small" kind="soft" color="danger" title="Odrzuć" onPress={nothing} />
        </View>
      </ListingRow>
      <ListingRow
        id={2}
        title="Kawalerka na Wrzeszczu"
        photo={null}
        icon={Gavel}
        color="purple"
        place="Gdańsk · Wrzeszcz Górny"
        highlight="Aktualna oferta: 450 000 zł"
        note="Na żywo · 14 ofert · Pozostało: 25:01:01"
        state={
          <View style={styles.facts}>
            {(['ACTIVE', 'PENDING', 'ARCHIVED'] as const).map(group => (
              <StatusLight key={group} group={group} />
            ))}
          </View>
        }
        isFramed
        onPress={nothing}
      />
      {[3, 4].map(id => (
        <ListingRow
          key={id}
          id={id}
          title="Dom z widokiem na jezioro"
          photo="/missing.jpg"
          place="Mrągowo"
          isChosen={id === chosen}
          onPress={setChosen}
        />
      ))}
    </>
  )
}

function LandRegister() {
  // Only the first field can be edited. The second ignores typing and keeps the incomplete "KR1",
  // so that the look of an invalid number stays in view.
  const [number, setNumber] = useState('WA4N/00012345/6')
  const texts = { validText: 'Format numeru jest poprawny.', invalidText: 'Nieprawidłowy format KW.' }
  return (
    <>
      <LandRegisterField value={number} onChange={setNumber} {...texts} />
      <LandRegisterField value="KR1" onChange={nothing} {...texts} />
    </>
  )
}

/**
 * One sample for each state of the check: not requested, pending, verified and rejected with a
 * reason. They go through parseOfferLegalVerificationView before a card gets them.
 */
const verificationStates = [
  {},
  { status: 'PENDING', submittedAt: '2025-03-05T10:00:00Z' },
  { status: 'VERIFIED', reviewedAt: '2025-03-07T10:00:00Z', reviewedByName: 'Anna Nowak' },
  { status: 'REJECTED', rejection: { reasonCode: 'KW_NOT_FOUND', reasonText: 'Brak księgi o tym numerze.' } },
]

function VerificationCards() {
  // All the cards open the same sheet. It is mounted only while open, so closing it discards its
  // state and the next opening starts from the props again.
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  const open = () => setIsSheetOpen(true)
  return (
    <>
      <VerificationStatusCard isLoading view={parseOfferLegalVerificationView({}, 1)} onRequest={open} />
      {verificationStates.map((state, index) => (
        <VerificationStatusCard key={index} view={parseOfferLegalVerificationView(state, 1)} onRequest={open} />
      ))}
      {isSheetOpen && (
        <VerificationRequestSheet
          offerId={1}
          landRegistryNumber="WA"
          apartmentNumber=""
          ownerNote=""
          onClose={() => setIsSheetOpen(false)}
        />
      )}
    </>
  )
}

function ClosedPages() {
  const { t } = useI18n()
  // These texts are spread into the overlays below, so headline and subline always come as a pair.
  const sold = { headline: t('offer.lifecycle.sold.headline'), subline: t('offer.lifecycle.sold.subline') }
  const rejected = { headline: t('offer.lifecycle.rejected.headline'), subline: t('offer.lifecycle.rejected.subline') }
  // The samples differ in their handlers: a visitor can go back or browse similar listings, an
  // owner can only go back, and the rejected one has neither.
  return (
    <>
      <Page>
        <ClosedOfferOverlay visible reason="SOLD" {...sold} onGoBack={nothing} onBrowseSimilar={nothing} />
      </Page>
      <Page>
        <ClosedOfferOverlay visible isOwner reason="EXPIRED" {...sold} onGoBack={nothing} />
      </Page>
      <Page>
        <ClosedOfferOverlay visible reason="REJECTED" {...rejected} />
      </Page>
    </>
  )
}

/**
 * A small page for the overlays to cover. The children come last because later siblings are drawn
 * over earlier ones.
 */
const Page = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>
    <Text variant="display">Mieszkanie z ogrodem</Text>
    <Button title="Napisz" onPress={nothing} />
    {children}
  </View>
)

/**
 * The order here is the order of the list. Several render functions call hooks, so whoever shows
 * the sections must mount each as a component or call them in the same order on every render.
 */
export const domainShowroom: { title: string; render: () => ReactNode }[] = [
  { title: 'Facts of a listing', render: Facts },
  { title: 'Listing rows', render: ListingRows },
  ...priceSections,
  ...placeSections,
  { title: 'Land register', render: LandRegister },
  {
    title: 'Verified mark',
    render: () => (
      <View style={styles.badges}>
        <LegalVerifiedShieldBadge />
        <LegalVerifiedShieldBadge compact />
      </View>
    ),
  },
  { title: "Land-register check in the owner's eyes", render: VerificationCards },
  ...personSections,
  { title: 'Closed listings', render: ClosedPages },
]

/**
 * The components above can use these styles although they are declared later, because they read
 * them only when they render. The fixed height and hidden overflow of a page keep each overlay
 * sample within its own frame.
 */
const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  badges: { padding: 8, gap: 24 },
  page: { height: 640, padding: 16, gap: 16, borderRadius: 20, overflow: 'hidden' },
})
