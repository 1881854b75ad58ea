import Images from 'lucide-react-native/icons/images'
import MapIcon from 'lucide-react-native/icons/map'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { PhotoBox, TextField, withHaptic } from '@/ui'

import { ADD_OFFER_TITLE_MAX, ADD_OFFER_TITLE_MIN } from '../../draft/stepRules'
import { useOfferStore } from '../../draft/store'
import { lengthNote } from '../../layout/lengthNote'
import { StepPage, StepSection } from '../../layout/StepPage'
import { pickFloorPlan } from '../../photos/addPhotos'
import { usePreviews } from '../../photos/photoFiles'
import { Description } from './Description'
import { Photos } from './Photos'

export function MediaStep() {
  const { t } = useI18n()
  return (
    <StepPage step={5} title={t('addOffer.step5.header')} hint={{ icon: Images, text: t('addOffer.step5.footerHint') }}>
      <Photos />
      <Title />
      <FloorPlan />
      <Description />
    </StepPage>
  )
}

function Title() {
  const { t } = useI18n()
  const title = useOfferStore(({ draft }) => draft.title)
  return (
    <StepSection title={t('addOffer.step5.sections.title')}>
      <TextField
        placeholder={t('addOffer.step5.titlePlaceholder')}
        value={title}
        onChangeText={typed => useOfferStore.getState().updateDraft({ title: typed })}
        maxLength={ADD_OFFER_TITLE_MAX}
        hasCounter
        {...lengthNote(title, ADD_OFFER_TITLE_MIN, ADD_OFFER_TITLE_MAX)}
      />
    </StepSection>
  )
}

function FloorPlan() {
  const { t } = useI18n()
  const floorPlan = useOfferStore(({ draft }) => draft.floorPlan)
  const preview = usePreviews(previews => floorPlan && previews[floorPlan])
  const { run: pick } = useTask(pickFloorPlan)
  return (
    <StepSection title={t('addOffer.step5.sections.floorPlan')}>
      <PhotoBox
        source={preview}
        icon={MapIcon}
        title={t('addOffer.step5.floorPlan.upload')}
        onPick={() => void pick()}
        onRemove={withHaptic('light', () => useOfferStore.getState().updateDraft({ floorPlan: null }))}
      />
    </StepSection>
  )
}
