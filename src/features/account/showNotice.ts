import { t, type TextKey, type TextParams } from '@/core/i18n'
import { showDialog } from '@/ui'

/** An alert with a single OK button. */
export const showNotice = (title: TextKey, text: TextKey, params?: TextParams) =>
  void showDialog({ title: t(title), text: t(text, params) })
