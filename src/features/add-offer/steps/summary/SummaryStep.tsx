import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { type NativeStackNavigationProp } from '@react-navigation/native-stack'
import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import Images from 'lucide-react-native/icons/images'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { useOnFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type AddOfferParamList } from '@/core/navigation'
import { getLocationDraftRepairPatch } from '@/domain/places'
import {
  Card,
  EmptyState,
  IconButton,
  PhotoStrip,
  Text,
  type Theme,
  useColumnEdge,
  useInsets,
  useStyles,
  withHaptic,
} from '@/ui'

import { followDraft } from '../../description/writer'
import { hasAddOfferDraftProgress } from '../../draft/draft'
import { useOfferStore } from '../../draft/store'
import { Stepper } from '../../layout/Stepper'
import { usePreviews } from '../../photos/photoFiles'
import { usePublishing } from '../../publish/publishingStore'
import { CommissionCard } from './CommissionCard'
import { SummaryAmenities, SummaryParameters } from './SummaryParameters'
import { PlaceSummary } from './PlaceSummary'
import { PriceSummary } from './PriceSummary'
import { PublishBar } from './PublishBar'

/** The listing as it will be published, and the button that does it. */
export function SummaryStep() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const navigation = useNavigation<NativeStackNavigationProp<AddOfferParamList>>()
  const description = useOfferStore(({ draft }) => draft.description)
  const isPublishing = usePublishing(({ isBusy }) => isBusy)
  const [footHeight, setFootHeight] = useState(0)
  useFreshStart(navigation)
  usePreventRemove(isPublishing, () => {})
  useOnFocus(() => {
    const { draft, updateDraft } = useOfferStore.getState()
    const patch = hasAddOfferDraftProgress(draft) && getLocationDraftRepairPatch(draft)
    if (patch) updateDraft(patch)
    followDraft()
  })

  const goBack = withHaptic('light', () => navigation.goBack())
  return (
    <>
      <ScrollView
        scrollsToTop={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.page,
          { paddingHorizontal: useColumnEdge(20), paddingTop: insets.top + 16, paddingBottom: footHeight + 20 },
        ]}
      >
        <View style={styles.top}>
          <IconButton
            icon={ChevronLeft}
            label={t('common.back')}
            kind="quiet"
            size={40}
            disabled={isPublishing}
            onPress={goBack}
          />
          <View style={styles.stepper}>
            <Stepper step={6} />
          </View>
        </View>
        <PhotoCarousel />
        <Card style={styles.main}>
          <PriceSummary />
          <View style={styles.line} />
          <PlaceSummary />
        </Card>
        <CommissionCard />
        <SummaryParameters />
        <SummaryAmenities />
        {description.trim() !== '' && (
          <Card style={styles.main}>
            <Text variant="heading">{t('addOffer.step6.sections.description')}</Text>
            <Text>{description}</Text>
          </Card>
        )}
      </ScrollView>
      <PublishBar onHeight={setFootHeight} onEdit={goBack} />
    </>
  )
}

/** After a publication the wizard begins anew. */
function useFreshStart(navigation: NativeStackNavigationProp<AddOfferParamList>) {
  const isOver = useOfferStore(
    ({ draft, needsFreshAddOfferEntry }) => needsFreshAddOfferEntry && !hasAddOfferDraftProgress(draft),
  )
  useEffect(() => {
    if (isOver) navigation.reset({ index: 0, routes: [{ name: 'Step1' }] })
  }, [isOver, navigation])
}

function PhotoCarousel() {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const images = useOfferStore(({ draft }) => draft.images)
  const previews = usePreviews()
  if (images.length === 0) return <EmptyState icon={Images} title={t('addOffer.step6.noPhotos')} />
  return (
    <View style={styles.photos}>
      <PhotoStrip
        photos={images.map(uri => previews[uri] ?? '')}
        label={t('addOffer.step5.capacity.photos')}
        share={0.85}
        height={260}
      />
    </View>
  )
}

const createStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { gap: space.large },
    top: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
    stepper: { flex: 1 },
    photos: { marginHorizontal: -20 },
    main: { gap: space.medium },
    line: { height: 1, backgroundColor: colors.separator },
  })
