import ImagePlus from 'lucide-react-native/icons/image-plus'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { Button, Card, moveItem, PhotoTiles, withHaptic } from '@/ui'

import { ADD_OFFER_MAX_IMAGES } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { StepSection } from '../../layout/StepPage'
import { pickGallery, setPhotos } from '../../photos/addPhotos'
import { OFFER_MEDIA_UPLOAD_CAP_MB, uploadMegabytes } from '../../photos/mediaBudget'
import { usePendingPhotos } from '../../photos/pendingPhotos'
import { usePreviews } from '../../photos/photoFiles'
import { CapacityBar } from './CapacityBar'
import { useArrivals } from './useArrivals'

/** Photos can be added, sorted and removed; the first one is the cover. */
export function Photos() {
  const { t } = useI18n()
  const images = useOfferStore(({ draft }) => draft.images)
  const sizes = useOfferStore(({ draft }) => draft.imageByteSizes)
  const previews = usePreviews()
  const progress = useArrivals(images)
  const isArriving = usePendingPhotos(({ arriving }) => arriving !== null)
  // A photo isn't complete until its thumbnail is there.
  const photos = images.map(uri => ({
    key: uri,
    source: previews[uri] ?? '',
    progress: previews[uri] ? progress(uri) : Math.min(99, progress(uri)),
  }))

  const remove = withHaptic('light', (uri: string) => setPhotos(images.filter(image => image !== uri)))
  const move = (uri: string, index: number) => setPhotos(moveItem(photos, uri, index).map(({ key }) => key))
  const action = isArriving ? 'sizing' : images.length > 0 ? 'addMore' : 'open'
  return (
    <>
      <Card style={styles.limits}>
        <CapacityBar
          label={t('addOffer.step5.capacity.photos')}
          current={images.length}
          max={ADD_OFFER_MAX_IMAGES}
          suffix={t('addOffer.step5.capacity.suffixPhotos')}
        />
        <CapacityBar
          label={t('addOffer.step5.capacity.diskSpace')}
          current={uploadMegabytes(images, sizes)}
          max={OFFER_MEDIA_UPLOAD_CAP_MB}
          decimals={1}
          suffix={t('addOffer.step5.capacity.suffixMb')}
        />
      </Card>
      <StepSection title={t('addOffer.step5.sections.photoGrid')}>
        {photos.length > 0 && (
          <View>
            <PhotoTiles
              photos={photos}
              coverTitle={t('addOffer.step5.coverBadge')}
              sorting="drag"
              onRemove={remove}
              onMove={move}
            />
          </View>
        )}
        <Button
          title={t(`addOffer.step5.gallery.${action}`)}
          icon={ImagePlus}
          kind="soft"
          disabled={isArriving}
          onPress={() => void pickGallery()}
        />
      </StepSection>
    </>
  )
}

const styles = StyleSheet.create({ limits: { gap: 14 } })
