import MapIcon from 'lucide-react-native/icons/map'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { Button, PhotoBox, SideBySide, withHaptic } from '@/ui'

import { Section } from '../../Section'
import { useEditor, useFormField } from '../editor'
import { pickFloorPlan } from '../pickPhotos'

export function FloorPlan() {
  const { t } = useI18n()
  const editor = useEditor()
  const [floorPlan, setFloorPlan] = useFormField('floorPlan')
  const { run } = useTask(() => pickFloorPlan(editor))
  const pick = () => void run()
  const remove = withHaptic('medium', () => setFloorPlan(null))
  return (
    <Section title={t('offer.edit.floorPlan.sectionTitle')} footer={t('offer.edit.floorPlan.hint')}>
      <PhotoBox
        source={floorPlan?.source}
        icon={MapIcon}
        title={t(floorPlan ? 'offer.edit.floorPlan.replace' : 'offer.edit.floorPlan.upload')}
        onPick={pick}
      />
      {floorPlan && (
        <SideBySide>
          <Button title={t('offer.edit.floorPlan.replace')} kind="soft" size="small" onPress={pick} />
          <Button title={t('offer.edit.floorPlan.remove')} kind="soft" size="small" color="danger" onPress={remove} />
        </SideBySide>
      )}
    </Section>
  )
}
