/*
 * Shows what a page displays besides its content: banners, loading placeholders, an empty state
 * and a retry panel. Everything is static, so the sections are plain inline functions without
 * hooks, and the buttons have empty handlers.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert'
import CircleCheck from 'lucide-react-native/icons/circle-check'
import Info from 'lucide-react-native/icons/info'
import MessageCircle from 'lucide-react-native/icons/message-circle'
import { StyleSheet, View } from 'react-native'

import { Button } from '../Button'
import { Card } from '../Card'
import { Banner } from '../page/Banner'
import { EmptyState } from '../page/EmptyState'
import { RetryPanel } from '../page/RetryPanel'
import { Skeleton } from '../page/Skeleton'
import { Spinner } from '../Spinner'
import { Text } from '../Text'
import { Row } from './Row'
import { type ShowroomSection } from './Showroom'

export const stateSections: ShowroomSection[] = [
  {
    title: 'Banners',
    // The first banner leaves `tone` out to show the default. It also nests a bold `Text` in its
    // sentence, which keeps the address in the flow of the line. The last two have no title, only
    // a body.
    render: () => (
      <>
        <Banner icon={Info} title="Adres czeka na potwierdzenie">
          Wpisz kod z wiadomości wysłanej na <Text style={styles.bold}>anna@example.com</Text>.
        </Banner>
        <Banner tone="warning" icon={CircleAlert} title="Niepotwierdzony numer" />
        <Banner tone="danger" icon={CircleAlert}>
          Ten adres e-mail jest już zajęty.
        </Banner>
        <Banner tone="success" icon={CircleCheck}>
          Oferta jest widoczna na mapie.
        </Banner>
      </>
    ),
  },
  {
    title: 'Loading',
    // The card imitates a list item before its data arrives: a square for the photo and three bars
    // for lines of text. `Skeleton` gets its width from the styles below.
    render: () => (
      <>
        <Row>
          <Spinner label="Wczytywanie" />
          <Spinner size="large" color="accent" />
        </Row>
        <Card style={styles.row}>
          <Skeleton style={styles.photo} />
          <View style={styles.lines}>
            <Skeleton style={styles.half} />
            <Skeleton style={styles.full} />
            <Skeleton style={styles.half} />
          </View>
        </Card>
      </>
    ),
  },
  {
    title: 'Nothing here, nothing loaded',
    // Two different outcomes: the first card has loaded and found nothing, so it offers a way
    // onwards, while the second failed to load and offers another try.
    render: () => (
      <>
        <Card>
          <EmptyState
            icon={MessageCircle}
            title="Brak wiadomości"
            text="Napisz do właściciela z karty oferty."
            action={<Button title="Przeglądaj oferty" size="small" onPress={() => {}} />}
          />
        </Card>
        <Card>
          <RetryPanel
            title="Nie udało się wczytać"
            text="Sprawdź połączenie z internetem."
            retryTitle="Spróbuj ponownie"
            onRetry={() => {}}
          />
        </Card>
      </>
    ),
  },
]

/**
 * `lines` takes the width left beside the photo, and the bars are percentages of that. In a row
 * 286 wide inside, 72 for the photo and 14 for the gap leave 200, so the bars are 100 and 180.
 * Without `flex: 1` they would have no definite width to refer to.
 */
const styles = StyleSheet.create({
  bold: { fontWeight: '700' },
  row: { flexDirection: 'row', gap: 14 },
  photo: { width: 72, height: 72, borderRadius: 16 },
  lines: { flex: 1, justifyContent: 'center', gap: 8 },
  half: { width: '50%' },
  full: { width: '90%' },
})
