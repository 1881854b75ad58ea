import Rocket from 'lucide-react-native/icons/rocket'

import { useI18n } from '@/core/i18n'
import { Button, type IconGlyph, Spinner, StickyFooter, TAB_BAR_LIVE_GROOVE_HEIGHT, Text, useTabBarSize } from '@/ui'

import { useOfferStore } from '../../draft/store'
import { stepsToComplete } from '../../publish/checks'
import { publishOffer } from '../../publish/publish'
import { usePublishing } from '../../publish/publishingStore'

type PublishBarProps = { onHeight: (height: number) => void; onEdit: () => void }

export function PublishBar({ onHeight, onEdit }: PublishBarProps) {
  const { t } = useI18n()
  const { height } = useTabBarSize()
  const steps = useOfferStore(({ draft }) => stepsToComplete(draft).join(', '))
  const { isBusy, progress } = usePublishing()
  const waiting = t(progress?.text ?? 'addOffer.step6.publish.publishing', progress?.params)
  return (
    <StickyFooter onHeight={onHeight} inset={height + TAB_BAR_LIVE_GROOVE_HEIGHT}>
      {steps !== '' && (
        <Text variant="caption" color="warning" align="center">
          {t('addOffer.step6.validationHint', { steps })}
        </Text>
      )}
      <Button
        title={isBusy ? waiting : t(`addOffer.step6.publish.${steps ? 'completeData' : 'publish'}`)}
        icon={isBusy ? Waiting : Rocket}
        disabled={isBusy}
        onPress={() => void publishOffer()}
      />
      <Button
        title={t('addOffer.step6.publish.editData')}
        kind="plain"
        size="small"
        disabled={isBusy}
        onPress={onEdit}
      />
    </StickyFooter>
  )
}

const Waiting: IconGlyph = ({ color }) => <Spinner color={color} />
