import Lightbulb from 'lucide-react-native/icons/lightbulb'
import X from 'lucide-react-native/icons/x'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { Icon, IconButton, moveItem, PhotoTiles, Text, type Theme, useStyles, withHaptic } from '@/ui'

import { Section } from '../../Section'
import { useEditor, useEditorState, useFormField } from '../editor'
import { OFFER_EDIT_MAX_PHOTOS } from '../photos'
import { pickPhotos } from '../pickPhotos'

/** The photos in their order; the first one is the cover. */
export function EditorGallery() {
  const { t } = useI18n()
  const editor = useEditor()
  const [photos, setPhotos] = useFormField('photos')
  const isArriving = useEditorState(({ arriving }) => arriving !== null)
  const { run: add } = useTask(() => pickPhotos(editor))
  const [hasHint, setHasHint] = useState(true)
  if (hasHint && photos.length === 1) setHasHint(false)

  const move = (key: string, index: number) => {
    haptic(index === 0 ? 'success' : 'selection')
    setPhotos(moveItem(photos, key, index))
  }
  const remove = withHaptic('medium', (key: string) => setPhotos(photos.filter(photo => photo.key !== key)))
  return (
    <Section
      title={t('offer.edit.gallery.sectionTitle')}
      note={t('offer.edit.gallery.counter', { current: photos.length, max: OFFER_EDIT_MAX_PHOTOS })}
      footer={t('offer.edit.gallery.footer')}
    >
      {hasHint && photos.length > 1 && <SortingHint onClose={() => setHasHint(false)} />}
      <PhotoTiles
        photos={photos}
        coverTitle={t('offer.edit.gallery.cover')}
        sorting="buttons"
        onMove={move}
        onRemove={remove}
        add={{
          title: t(isArriving ? 'offer.edit.gallery.arriving' : 'offer.edit.gallery.add'),
          onPress: () => void add(),
        }}
      />
    </Section>
  )
}

function SortingHint({ onClose }: { onClose: () => void }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <View style={styles.hint}>
      <Icon icon={Lightbulb} size={18} color="warning" />
      <Text variant="caption" style={styles.text}>
        {t('offer.edit.gallery.hint')}
      </Text>
      <IconButton icon={X} label={t('common.close')} size={28} color="textMuted" onPress={onClose} />
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    hint: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.small,
      padding: space.medium,
      borderRadius: radius.large,
      backgroundColor: colors.fill,
    },
    text: { flex: 1 },
  })
