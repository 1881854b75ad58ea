import { useRoute } from '@react-navigation/native'

import { useI18n } from '@/core/i18n'
import { openSignIn } from '@/core/navigation'

import { Button } from './Button'

/** For guests, on pages that are empty without an account. The sign-in leads back to the page. */
export function SignInButton() {
  const { t } = useI18n()
  const page = useRoute()
  return <Button title={t('auth.login')} size="small" kind="soft" onPress={() => openSignIn(page)} />
}
