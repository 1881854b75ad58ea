import TriangleAlert from 'lucide-react-native/icons/triangle-alert'
import { StyleSheet, View } from 'react-native'

import {
  type AnyColor,
  Banner,
  Card,
  colorOf,
  InfoGroup,
  InfoRow,
  Pill,
  Text,
  type Theme,
  useStyles,
  useTheme,
} from '@/ui'

import { formatCount } from '../../shared/formatCount'
import { formatWarsawDate } from '../../shared/warsawDate'
import { type BuyerIntent } from './buyerIntent'
import { type UserCard } from './loadUserCard'
import { type Frequency, type Pattern } from './searchPatterns'

/** The user's search criteria as a buyer. */
export function BuyerSection({ card }: { card: UserCard }) {
  const { intent, preference, lacksPreference } = card
  const { kept, patterns, frequencies } = intent
  return (
    <>
      {lacksPreference && (
        <Banner icon={TriangleAlert} tone="warning">
          Radar jest włączony, ale w odpowiedzi API brakuje parametrów (miasto, dzielnice, rok, cena…). Zamknij kartę i
          otwórz ponownie po kalibracji użytkownika.
        </Banner>
      )}
      <Summary intent={intent} />
      {frequencies.length > 0 && (
        <InfoGroup title="Częstotliwość parametrów">
          {frequencies.map(frequency => (
            <FrequencyRow key={`${frequency.dimension} ${frequency.value}`} {...frequency} />
          ))}
        </InfoGroup>
      )}
      {preference.length > 0 ? (
        <InfoGroup title="Radar — ustawienia">
          {preference.map(({ label, value }) => (
            <InfoRow key={label} title={label} value={value} />
          ))}
        </InfoGroup>
      ) : (
        <Missing title="Radar — ustawienia" text="Brak zapisanych preferencji radaru dla tego konta." />
      )}
      {patterns.length > 0 ? (
        <InfoGroup title={historyTitle(kept, patterns.length)}>
          {patterns.map(pattern => (
            <PatternRow key={pattern.key} pattern={pattern} />
          ))}
        </InfoGroup>
      ) : (
        <Missing
          title={historyTitle(kept, 0)}
          text="Brak historii. Zapisuje ją każda kalibracja radaru i każde wyszukiwanie zaawansowane."
        />
      )}
    </>
  )
}

const historyTitle = (kept: number, patterns: number) => {
  const events = formatCount(kept, 'zdarzenie', 'zdarzenia', 'zdarzeń')
  return `Historia wyszukiwań (${events} · ${formatCount(patterns, 'wzorzec', 'wzorce', 'wzorców')})`
}

function Missing({ title, text }: { title: string; text: string }) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.missing}>
      <Text variant="overline" role="heading">
        {title}
      </Text>
      <Text variant="caption">{text}</Text>
    </View>
  )
}

const confidenceColors: Record<BuyerIntent['confidence'], AnyColor> = {
  high: 'success',
  medium: 'warning',
  low: 'textMuted',
}

function Summary({ intent }: { intent: BuyerIntent }) {
  const { kept, probability, probabilityLabel, headline, bullets, confidence } = intent
  const searches = formatCount(kept, 'wyszukiwanie', 'wyszukiwania', 'wyszukiwań')
  const styles = useStyles(createStyles)
  const borderColor = colorOf(useTheme(), confidenceColors[confidence])
  return (
    <View style={styles.group}>
      <Text variant="overline" role="heading" style={styles.edge}>
        Profil kupującego
      </Text>
      <Card style={styles.summary}>
        <View style={styles.row}>
          <View style={[styles.ring, { borderColor }]}>
            <Text variant="strong">{`${probability}%`}</Text>
          </View>
          <View style={styles.grow}>
            <Text variant="strong">Prawdopodobieństwo profilu</Text>
            <Text variant="caption">{`${probabilityLabel} · ${searches} w historii`}</Text>
          </View>
        </View>
        <Text variant="label">{headline}</Text>
        {bullets.map(bullet => (
          <View key={bullet} style={styles.bullet}>
            <Text variant="caption">•</Text>
            <Text variant="caption" style={styles.grow}>
              {bullet}
            </Text>
          </View>
        ))}
      </Card>
    </View>
  )
}

const numbersOf = ({ count, share }: { count: number; share: number }) => `${count}× · ${share}%`

const FrequencyRow = ({ dimension, value, ...numbers }: Frequency) => (
  <InfoRow
    title={value}
    subtitle={dimension}
    right={
      <Text variant="label" color="purple">
        {numbersOf(numbers)}
      </Text>
    }
  />
)

function PatternRow({ pattern: { count, share, title, subtitle, savedAt } }: { pattern: Pattern }) {
  const styles = useStyles(createStyles)
  return (
    <View style={styles.pattern}>
      <View style={styles.row}>
        <Pill title={`${count}×`} color="purple" />
        <Text variant="caption" style={styles.grow}>{`${share}% wyszukiwań`}</Text>
        <Text variant="caption">{formatWarsawDate(savedAt, 'D MMM YYYY, HH:mm') ?? '—'}</Text>
      </View>
      <Text variant="strong" numberOfLines={2}>
        {title}
      </Text>
      <Text variant="caption" numberOfLines={4}>
        {subtitle}
      </Text>
    </View>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    group: { gap: space.small },
    edge: { marginHorizontal: space.large },
    missing: { gap: space.small, marginHorizontal: space.large },
    summary: { gap: 10 },
    row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    grow: { flex: 1 },
    ring: { alignItems: 'center', justifyContent: 'center', width: 64, height: 64, borderRadius: 32, borderWidth: 3 },
    bullet: { flexDirection: 'row', gap: space.small },
    pattern: { gap: space.tiny, paddingHorizontal: space.large, paddingVertical: space.medium },
  })
