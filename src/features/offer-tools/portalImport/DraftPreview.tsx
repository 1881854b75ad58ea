import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { readText } from '@/core/read'
import { resolveMediaUrl } from '@/domain/mediaUrl'
import { formatAmountWithCurrency } from '@/domain/money'
import { PhotoGallery } from '@/features/offer-page'
import { InfoGroup, InfoRow, PhotoStrip, StatGrid, StatTile } from '@/ui'

import { Section } from '../Section'
import { placeModeOf, type PortalImportDraft, type Presentation, readAmount, readTexts, titleOf } from './portalDraft'

const texts = 'offer.portalImport.preview'

const transactions: Record<string, 'rent' | 'sale' | undefined> = { RENT: 'rent', SALE: 'sale' }

/** The data read from the portal's page. */
export function DraftPreview({ draft, presentation }: { draft: PortalImportDraft; presentation: Presentation }) {
  const { t } = useI18n()
  const price = readAmount(draft.price)
  const area = readAmount(draft.area)
  const transaction = transactions[readText(draft.transactionType)]
  const place = [draft.district, draft.city].map(readText).filter(Boolean).join(', ')
  const facts = [
    [t(`${texts}.source`), readText(draft.source)],
    [t(`${texts}.transaction`), transaction && t(`${texts}.${transaction}`)],
    [t(`${texts}.listingTitle`), titleOf(draft, presentation)],
    [t(`${texts}.place`), place],
    [t(`${texts}.placeMode`), t(placeModeOf(draft))],
    [t(`${texts}.photos`), readText(draft.imageCount)],
  ] as const
  return (
    <>
      <Section title={t(`${texts}.title`)}>
        <StatTile label={t(`${texts}.price`)} value={price ? formatAmountWithCurrency(price, 'PLN') : '—'} />
        <StatGrid>
          <StatTile label={t(`${texts}.area`)} value={area ? `${area} m²` : '—'} />
          <StatTile label={t(`${texts}.rooms`)} value={readText(draft.rooms) || '—'} />
        </StatGrid>
        <InfoGroup>
          {facts.map(([name, value]) => (
            <InfoRow key={name} title={name} value={value || '—'} />
          ))}
        </InfoGroup>
      </Section>
      <Photos addresses={readTexts(draft.imageUrls)} />
    </>
  )
}

const THUMBNAILS = 16

function Photos({ addresses }: { addresses: readonly string[] }) {
  const { t } = useI18n()
  const [open, setOpen] = useState<{ isOpen: boolean; index: number }>({ isOpen: false, index: 0 })
  const photos = addresses.flatMap(address => resolveMediaUrl(address) ?? [])
  if (photos.length === 0) return null
  return (
    <Section title={t('offer.portalImport.photos')} footer={t('offer.portalImport.photosHint')}>
      <View style={styles.strip}>
        <PhotoStrip
          photos={photos.slice(0, THUMBNAILS)}
          label={t('offer.portalImport.preview.photos')}
          share={0.3}
          height={84}
          edge={16}
          onPress={index => setOpen({ isOpen: true, index })}
        />
      </View>
      <PhotoGallery
        visible={open.isOpen}
        onClose={() => setOpen({ ...open, isOpen: false })}
        photos={photos}
        startIndex={open.index}
      />
    </Section>
  )
}

// Edge to edge, despite the padding of the page.
const styles = StyleSheet.create({ strip: { marginHorizontal: -16 } })
