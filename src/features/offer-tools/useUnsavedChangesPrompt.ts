import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { useEffect } from 'react'

import { useI18n } from '@/core/i18n'
import { browserTabs } from '@/platform/browserTabs'
import { showDialog } from '@/ui'

type Leaving = { isUnsaved: boolean; isSaving: boolean; text: string }

/** Asks before the user leaves with unsaved changes. During a save no prompt is needed, because the save continues. */
export function useUnsavedChangesPrompt({ isUnsaved, isSaving, text }: Leaving) {
  const { t } = useI18n()
  const navigation = useNavigation()
  useEffect(() => (isUnsaved ? browserTabs.warnBeforeUnload() : undefined), [isUnsaved])
  usePreventRemove(isUnsaved && !isSaving, ({ data }) => {
    void showDialog({
      title: t('offer.edit.alerts.unsavedTitle'),
      text,
      buttons: [
        { text: t('offer.edit.alerts.stayEditing'), style: 'cancel' },
        {
          text: t('offer.edit.alerts.leaveWithoutSave'),
          style: 'destructive',
          onPress: () => navigation.dispatch(data.action),
        },
      ],
    })
  })
}
