/*
 * Shows the footer's save button with the number of changes, or a disabled one saying that all is
 * saved. `onHeight` reports the footer's height to `EditorPage`, which pads the form by it.
 */
import Check from 'lucide-react-native/icons/check'
import CheckCheck from 'lucide-react-native/icons/check-check'

import { useI18n } from '@/core/i18n'
import { Button, StickyFooter } from '@/ui'

import { type SavingProps } from './EditorHeader'

export function SaveBar({ changes, isSaving, onSave, onHeight }: SavingProps & { onHeight: (height: number) => void }) {
  const { t } = useI18n()
  const count = changes.length
  // Translated separately and then inserted into the button's title; unused while the count is 0.
  const suffix = t('offer.edit.sticky.saveSuffix', { count })
  return (
    <StickyFooter onHeight={onHeight}>
      {count > 0 ? (
        <Button
          title={t('offer.edit.sticky.saveChanges', { suffix })}
          icon={Check}
          isBusy={isSaving}
          onPress={onSave}
        />
      ) : (
        <Button title={t('offer.edit.sticky.allSaved')} icon={CheckCheck} kind="quiet" disabled onPress={onSave} />
      )}
    </StickyFooter>
  )
}
