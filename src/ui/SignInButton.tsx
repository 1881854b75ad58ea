import { useRoute } from '@react-navigation/native'

import { useI18n } from '@/core/i18n'
import { openSignIn } from '@/core/navigation'

import { Button } from './Button'

/** For a guest, where a page shows nothing because it doesn't know its reader: to the sign-in, and back to the page. */
export function SignInButton() {
  const { t } = useI18n()
  const page = useRoute()
  return <Button title={t('auth.login')} size="small" kind="soft" onPress={() => openSignIn(page)} />
}
