import MapPin from 'lucide-react-native/icons/map-pin'
import Phone from 'lucide-react-native/icons/phone'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useListing } from '@/data/listing'
import { links } from '@/platform/links'
import { InfoRow } from '@/ui'

import { useRoom } from '../chat/dealRoom'
import { toTelUri } from './calendarNotes'

/** Where the agreed visit takes place, and how to reach the other side on the way there. */
export function VisitFacts() {
  const { t } = useI18n()
  const { offerId, deal } = useRoom()
  const place = useListing(offerId).details?.meetingPlace
  const phone = deal?.counterparty.phone
  const call = phone ? toTelUri(phone) : null
  return (
    <View style={styles.facts}>
      {Boolean(place) && <InfoRow icon={MapPin} title={t('dealroom.visit.calendar.notes.address')} subtitle={place} />}
      {Boolean(phone) && (
        <InfoRow
          icon={Phone}
          title={t('dealroom.visit.calendar.notes.phone')}
          subtitle={phone}
          onPress={call === null ? undefined : () => void links.open(call)}
        />
      )}
    </View>
  )
}

// Cancels out the rows' own margins, to align them with the history above.
const styles = StyleSheet.create({ facts: { marginHorizontal: -16 } })
