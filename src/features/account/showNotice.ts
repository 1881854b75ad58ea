import { t, type TextKey, type TextParams } from '@/core/i18n'
import { showDialog } from '@/ui'

/** Says something to which the user can only nod. */
export const showNotice = (title: TextKey, text: TextKey, params?: TextParams) =>
  void showDialog({ title: t(title), text: t(text, params) })
