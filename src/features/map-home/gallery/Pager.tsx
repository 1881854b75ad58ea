import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { memo, useDeferredValue } from 'react'
import { StyleSheet, View } from 'react-native'

import { plural, useI18n } from '@/core/i18n'
import { IconButton, Text, type Theme, Touchable, useStyles } from '@/ui'

import { INDIGO } from './GalleryHeader'

export const GALLERY_PAGE_SIZE = 20

type PagerProps = { page: number; total: number; onGo: (page: number) => void }

/** Shows which of the listings are on this page, and links to all other pages. */
export const Pager = memo(function Pager({ page, total, onGo }: PagerProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const pageCount = Math.ceil(total / GALLERY_PAGE_SIZE)
  // Deferred, because there may be hundreds of page numbers to render.
  const numberCount = useDeferredValue(pageCount, 0)
  const range = {
    from: (page - 1) * GALLERY_PAGE_SIZE + 1,
    to: Math.min(page * GALLERY_PAGE_SIZE, total),
    total,
    offers: t(
      plural(total, {
        one: 'radar.plural.ofOffersOne',
        few: 'radar.plural.ofOffersMany',
        many: 'radar.plural.ofOffersMany',
      }),
    ),
  }
  return (
    <View style={styles.pager}>
      <Text variant="caption">{t('radar.home.galleryPageRange', range)}</Text>
      <View style={styles.row}>
        <IconButton
          icon={ChevronLeft}
          label={t('radar.home.galleryPagePrev')}
          size={SIZE}
          kind="quiet"
          disabled={page === 1}
          onPress={() => onGo(page - 1)}
        />
        {Array.from({ length: numberCount }, (_, index) => (
          <PageNumber key={index} page={index + 1} isShown={index + 1 === page} onGo={onGo} />
        ))}
        <IconButton
          icon={ChevronRight}
          label={t('radar.home.galleryPageNext')}
          size={SIZE}
          kind="quiet"
          disabled={page === pageCount}
          onPress={() => onGo(page + 1)}
        />
      </View>
    </View>
  )
})

const PageNumber = memo(function PageNumber({
  page,
  isShown,
  onGo,
}: {
  page: number
  isShown: boolean
  onGo: PagerProps['onGo']
}) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  return (
    <Touchable
      label={t('radar.home.galleryPageGo', { page })}
      aria-selected={isShown}
      onPress={() => {
        if (!isShown) onGo(page)
      }}
      style={[styles.number, isShown && styles.shown]}
    >
      <Text variant="label" color={isShown ? 'onAccent' : 'text'}>
        {page}
      </Text>
    </Touchable>
  )
})

const SIZE = 40

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    pager: { alignItems: 'center', gap: 10, paddingTop: 18 },
    row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
    number: {
      minWidth: SIZE,
      height: SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 6,
      borderRadius: SIZE / 2,
      backgroundColor: colors.fill,
    },
    shown: { backgroundColor: INDIGO },
  })
