/*
 * Shows the indicator components with fixed sample data, so that their variants can be compared by
 * eye. Four local components each lay out one group, and the exported array pairs every group with
 * a title for the showroom to draw. Only the star ratings keep state; the other groups render the
 * same output each time. Photos come from the shared inline drawing, apart from one avatar that
 * gets a path.
 */
import BedDouble from 'lucide-react-native/icons/bed-double'
import Clock from 'lucide-react-native/icons/clock'
import Eye from 'lucide-react-native/icons/eye'
import RefreshCw from 'lucide-react-native/icons/refresh-cw'
import ShieldCheck from 'lucide-react-native/icons/shield-check'
import Sparkles from 'lucide-react-native/icons/sparkles'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '../Icon'
import { Avatar } from '../indicators/Avatar'
import { CountBadge } from '../indicators/CountBadge'
import { Pill } from '../indicators/Pill'
import { Stars } from '../indicators/Stars'
import { StatGrid, StatTile } from '../indicators/StatTile'
import { Photo } from '../photos/Photo'
import { Text } from '../Text'
import { Row } from './Row'
import { samplePhoto } from './samplePhoto'
import { type ShowroomSection } from './Showroom'

/**
 * Gives a pill an `onPress`, so that its pressable form is drawn, while a press changes nothing.
 */
const nothing = () => {}

/**
 * The samples mix theme names such as `danger` with plain hex colours, because `color` takes both.
 * A `pulse` names only what should move: opacity, scale or both, plus `ms`.
 */
function Pills() {
  return (
    <>
      <Row>
        <Pill title="Sprzedaż" isUpperCase isFilled color="#10b981" />
        <Pill title="Wynajem" isUpperCase isFilled color="#0A84FF" />
        <Pill title="Na żywo" isUpperCase isFilled color="danger" pulse={{ opacity: 0.32, ms: 520 }} />
        <Pill title="Organizator" color="purple" />
        <Pill title="Rynkowa" isUpperCase hasDot color="warning" />
        <Pill title="+ 750 zł czynsz" color="success" />
      </Row>
      <Row>
        <Pill
          title="Start negocjacji"
          isUpperCase
          icon={ShieldCheck}
          color="warning"
          pulse={{ opacity: 0.42, ms: 1000 }}
        />
        <Pill
          title="Finalizowanie"
          isUpperCase
          icon={Sparkles}
          color="purple"
          pulse={{ opacity: 0.28, scale: 1.08, ms: 480 }}
        />
        <Pill title="Synchronizacja" color="info" left={<Icon icon={RefreshCw} size={12} color="info" />} />
      </Row>
      <Pill
        title="WERYFIKACJA NIEPEŁNA · brak telefon"
        hasDot
        color="warning"
        pulse={{ scale: 1.05, ms: 1500 }}
        onPress={nothing}
      />
      <Row>
        <Pill size="large" title="Balkon" />
        <Pill size="large" title="3 pokoje" icon={BedDouble} color="accent" />
        <Pill size="large" title="Odrzuć" icon={Clock} color="danger" onPress={nothing} />
      </Row>
    </>
  )
}

/**
 * Covers the edges of a count: 150 over a `max` of 99, 12 over a `max` of 9, and zero. The avatars
 * go from a photo to initials on a null source, and finally to neither photo nor initials.
 */
function Counts() {
  return (
    <Row>
      <CountBadge count={3} />
      <CountBadge count={150} max={99} />
      <CountBadge count={12} max={9} color="accent" />
      <CountBadge count={0} />
      <View>
        <Photo source={samplePhoto} style={styles.photo} />
        <CountBadge count={7} isBeating style={styles.corner} />
      </View>
      <Avatar source={samplePhoto} size={46} isSquare />
      <Avatar source={null} initials="JM" size={46} isSquare />
      <Avatar source="/missing.jpg" initials="A" color="info" />
      <Avatar source={null} initials="BI" size={36} color={['#fbbf24', '#c2410c']} />
      <Avatar source={null} />
    </Row>
  )
}

function Ratings() {
  // Feeds only the last row of stars, where `onChange` writes straight back into `rating`. The
  // stars above get no `onChange` and keep their fixed 4.3 and 0.
  const [rating, setRating] = useState(0)
  return (
    <>
      <Row>
        <Stars rating={4.3} />
        <Text variant="caption">4.3 (7)</Text>
        <Stars rating={0} size={12} />
      </Row>
      <Stars rating={rating} onChange={setRating} />
    </>
  )
}

/**
 * Values arrive as finished text with their units, so a missing figure is passed as a dash. The
 * first grid leaves `columns` out, and the second asks for three to match its three tiles.
 */
function Figures() {
  return (
    <>
      <StatGrid>
        <StatTile icon={BedDouble} value="3 Pokoje" />
        <StatTile icon={Eye} value="64 m²" />
        <StatTile label="Aktualna cena licytacji" value="1 249 000 zł" note="14 ofert" />
        <StatTile label="Pozostało" icon={Clock} value="02:14:55" color="danger" isColored />
      </StatGrid>
      <StatGrid columns={3}>
        <StatTile label="Cena" value="450 000 zł" />
        <StatTile label="Powierzchnia" value="64 m²" />
        <StatTile label="Pokoje" value="—" />
      </StatGrid>
    </>
  )
}

/**
 * Holds the functions themselves, not rendered elements. `Ratings` calls a hook, so its `render`
 * has to run while React is rendering.
 */
export const indicatorSections: ShowroomSection[] = [
  { title: 'Pills', render: Pills },
  { title: 'Counts, people', render: Counts },
  { title: 'Stars', render: Ratings },
  { title: 'Figures', render: Figures },
]

/**
 * The badge is positioned against the `View` around the photo and sticks out 8 beyond its top and
 * right edges. Being absolute, it adds nothing to the size of that `View`.
 */
const styles = StyleSheet.create({
  photo: { width: 56, height: 56, borderRadius: 16 },
  corner: { position: 'absolute', top: -8, right: -8 },
})
