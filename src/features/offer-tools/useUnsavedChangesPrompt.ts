import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { useEffect } from 'react'

import { useI18n } from '@/core/i18n'
import { browserTabs } from '@/platform/browserTabs'
import { confirm } from '@/ui'

type Leaving = { isUnsaved: boolean; isSaving: boolean; text: string }

/** Asks before the user leaves with unsaved changes. During a save no prompt is needed, because the save continues. */
export function useUnsavedChangesPrompt({ isUnsaved, isSaving, text }: Leaving) {
  const { t } = useI18n()
  const navigation = useNavigation()
  useEffect(() => (isUnsaved ? browserTabs.warnBeforeUnload() : undefined), [isUnsaved])
  usePreventRemove(isUnsaved && !isSaving, ({ data }) => {
    void confirm({
      title: t('offer.edit.alerts.unsavedTitle'),
      text,
      yes: t('offer.edit.alerts.leaveWithoutSave'),
      no: t('offer.edit.alerts.stayEditing'),
      isDestructive: true,
    }).then(isSure => isSure && navigation.dispatch(data.action))
  })
}
