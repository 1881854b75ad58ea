import { useNavigation, usePreventRemove } from '@react-navigation/native'

import { useI18n } from '@/core/i18n'
import { showDialog } from '@/ui'

/** While something isn't saved, whatever leads away from the page waits until the owner has decided. */
export function useLeaveQuestion(isUnsaved: boolean, text: string) {
  const { t } = useI18n()
  const navigation = useNavigation()
  usePreventRemove(isUnsaved, ({ data }) => {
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
