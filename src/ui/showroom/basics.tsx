/*
 * Supplies the showroom with samples of the basic pieces: colours, text variants, cards, photos,
 * avatars, glass surfaces and icon buttons. `basicSections` is a plain list that the showroom
 * renders in order. The samples keep no state, and their press handlers do nothing, so the only
 * thing that changes them from outside is the theme.
 */
import Bath from 'lucide-react-native/icons/bath'
import BedDouble from 'lucide-react-native/icons/bed-double'
import Building2 from 'lucide-react-native/icons/building-2'
import Heart from 'lucide-react-native/icons/heart'
import Map from 'lucide-react-native/icons/map'
import Scan from 'lucide-react-native/icons/scan'
import Share from 'lucide-react-native/icons/share'
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal'
import { StyleSheet, View } from 'react-native'

import { Card } from '../Card'
import { GlassSurface } from '../GlassSurface'
import { Icon } from '../Icon'
import { IconButton } from '../IconButton'
import { Avatar } from '../indicators/Avatar'
import { Photo } from '../photos/Photo'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { type ColorName } from '../theme/tokens'
import { Row } from './Row'
import { samplePhoto } from './samplePhoto'
import { type ShowroomSection } from './Showroom'

/**
 * The type checks that each name exists in the theme, but not that the list is complete: a colour
 * added to the theme has to be added here too. Names are also used as keys, so none may appear
 * twice.
 */
const swatches: ColorName[] = [
  'background',
  'surface',
  'surfacePressed',
  'fill',
  'text',
  'textMuted',
  'textFaint',
  'accent',
  'success',
  'info',
  'warning',
  'danger',
  'purple',
]

/**
 * Passed to the section list directly, since a section's `render` is mounted as a component and
 * may use hooks.
 */
function Swatches() {
  // Read while rendering, so that the discs follow the theme switch. Their outline keeps a disc
  // visible even where its colour equals that of the page, as with `background`.
  const { colors } = useTheme()
  return (
    <Row>
      {swatches.map(name => (
        <View key={name} style={styles.swatch}>
          <View style={[styles.disc, { backgroundColor: colors[name], borderColor: colors.border }]} />
          <Text variant="caption" numberOfLines={1}>
            {name}
          </Text>
        </View>
      ))}
    </Row>
  )
}

export const basicSections: ShowroomSection[] = [
  { title: 'Colours', render: Swatches },
  {
    title: 'Text',
    // Goes through the text variants one by one, including the default without a `variant`. The
    // bold words are nested in another `Text` so that they run on in the same line; side by side,
    // the two would be laid out as separate boxes.
    render: () => (
      <Card style={styles.texts}>
        <Text variant="display">Moje oferty</Text>
        <Text variant="title">Mieszkanie z ogrodem</Text>
        <Text variant="price">1 249 000 zł</Text>
        <Text variant="heading">Dane kontaktowe</Text>
        <Text>
          Odkrywaj nieruchomości, <Text style={styles.bold}>zanim zrobią to inni</Text>.
        </Text>
        <Text variant="strong">Kraków, Stare Podgórze</Text>
        <Text variant="label">Zmień adres</Text>
        <Text variant="caption">Publikacja: 14.03.2026</Text>
        <Text variant="badge" color="accent">
          SPRZEDAŻ
        </Text>
      </Card>
    ),
  },
  {
    title: 'Card, photo, avatar',
    // Shows a card as it would appear in a list of offers, then the ways a picture can be absent:
    // no source at all, and a path with an icon to go with it. The two avatars have the same size,
    // to compare one with a picture and one without.
    render: () => (
      <>
        <Card onPress={() => {}} label="Mieszkanie z ogrodem" style={styles.offer}>
          <Photo source={samplePhoto} label="Mieszkanie z ogrodem" style={styles.offerPhoto} />
          <View style={styles.offerTexts}>
            <View style={styles.between}>
              <Text variant="price">1 249 000 zł</Text>
              <Icon icon={Heart} color="danger" isFilled />
            </View>
            <Text variant="caption" numberOfLines={1}>
              Mieszkanie · Kraków, Stare Podgórze
            </Text>
            <Row>
              <Icon icon={Scan} size={15} color="textMuted" />
              <Text variant="label">64 m²</Text>
              <Icon icon={BedDouble} size={15} color="textMuted" />
              <Text variant="label">3</Text>
              <Icon icon={Bath} size={15} color="textMuted" />
              <Text variant="label">1</Text>
            </Row>
          </View>
        </Card>
        <Row>
          <Photo source={null} style={styles.photo} />
          <Photo source="/missing.jpg" icon={Building2} style={styles.photo} />
          <Avatar source={samplePhoto} size={56} />
          <Avatar source={null} size={56} />
        </Row>
      </>
    ),
  },
  {
    title: 'Glass and icon buttons',
    // The photo comes first and fills the scene, so it is painted beneath everything else and
    // gives the glass something to lie on. The scene then pushes its two rows to the top and the
    // bottom, which puts them over different parts of the picture.
    render: () => (
      <View style={styles.scene}>
        <Photo source={samplePhoto} style={StyleSheet.absoluteFill} />
        <View style={styles.between}>
          <IconButton icon={Map} label="Map type" kind="glass" onPress={() => {}} />
          <GlassSurface style={styles.pill}>
            <Text variant="label">Status: LIVE</Text>
          </GlassSurface>
          <IconButton icon={SlidersHorizontal} label="Search" kind="glass" onPress={() => {}} />
        </View>
        <GlassSurface style={styles.bar}>
          <IconButton icon={Heart} label="Like" color="danger" isFilled onPress={() => {}} />
          <IconButton icon={Share} label="Share" onPress={() => {}} />
          <IconButton icon={Map} label="Small" kind="quiet" size={32} onPress={() => {}} />
          <IconButton icon={Map} label="Disabled" kind="quiet" disabled onPress={() => {}} />
        </GlassSurface>
      </View>
    ),
  },
]

/**
 * A radius of half the size, 20 of 40, makes the disc round. Each swatch is wider than its disc,
 * to leave room for the name, which is cut after one line. In the offer, the photo has a fixed
 * width and `flex: 1` gives the texts the rest; without it, a long line could push past the edge
 * of the card.
 */
const styles = StyleSheet.create({
  swatch: { width: 62, alignItems: 'center', gap: 4 },
  disc: { width: 40, height: 40, borderRadius: 20, borderWidth: 1 },
  texts: { gap: 8 },
  bold: { fontWeight: '700' },
  offer: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12, borderRadius: 24 },
  offerPhoto: { width: 90, height: 90, borderRadius: 16 },
  offerTexts: { flex: 1, gap: 6 },
  between: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  photo: { width: 72, height: 56, borderRadius: 12 },
  scene: { height: 220, padding: 16, borderRadius: 24, overflow: 'hidden', justifyContent: 'space-between' },
  pill: { paddingHorizontal: 16, paddingVertical: 10, borderRadius: 22 },
  bar: { flexDirection: 'row', justifyContent: 'space-around', alignItems: 'center', padding: 8, borderRadius: 24 },
})
