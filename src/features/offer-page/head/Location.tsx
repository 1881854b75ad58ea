import MapPin from 'lucide-react-native/icons/map-pin'
import { useMemo, useState } from 'react'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type ListingDetails } from '@/domain/listing'
import { getPublicMapPresentation } from '@/domain/publicPosition'
import { LocationMap } from '@/listing-ui/place'
import { Icon, Sheet, Text, Touchable, withHaptic } from '@/ui'

import { useOfferPage } from '../load/offerPage'

/** The listing's location; a tap opens a map. */
export function Location({ line }: { line: string }) {
  const [isOpen, setIsOpen] = useState(false)
  const open = withHaptic('selection', () => setIsOpen(true))
  const { details } = useOfferPage()
  return (
    <>
      <Touchable onPress={open} disabled={!details} pressedScale={0.99} style={styles.row}>
        <Icon icon={MapPin} size={18} color="accent" />
        <Text color="textMuted" style={styles.line}>
          {line}
        </Text>
      </Touchable>
      {details && <LocationSheet details={details} isOpen={isOpen} onClose={() => setIsOpen(false)} />}
    </>
  )
}

/** The centre of Warsaw, for listings without a location. */
const UNKNOWN_PLACE = { lat: 52.2297, lng: 21.0122 }

type LocationSheetProps = { details: ListingDetails; isOpen: boolean; onClose: () => void }

function LocationSheet({ details, isOpen, onClose }: LocationSheetProps) {
  const { t } = useI18n()
  const { isOwner, title } = useOfferPage()
  const { id, spot, isExactLocation, locationLine } = details
  const { lat, lng } = spot ?? UNKNOWN_PLACE
  const place = useMemo(
    () => getPublicMapPresentation({ lat, lng, offerId: id, isExactLocation, viewerIsOwner: isOwner }),
    [lat, lng, id, isExactLocation, isOwner],
  )
  const note = !spot
    ? t('offer.detail.modals.locationNoCoords')
    : place.mode === 'circle' && t('offer.detail.modals.locationCircleHint')
  return (
    <Sheet isOpen={isOpen} onClose={onClose} title={t('offer.detail.modals.locationTitle')} isInset>
      <Text color="textMuted">{locationLine}</Text>
      <LocationMap place={place} label={t('offer.detail.modals.locationTitle')} pinTitle={title} />
      {note && <Text variant="caption">{note}</Text>}
    </Sheet>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  line: { flex: 1 },
})
