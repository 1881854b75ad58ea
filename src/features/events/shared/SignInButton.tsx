import { useRoute } from '@react-navigation/native'

import { t, useI18n } from '@/core/i18n'
import { openSignIn, type Page } from '@/core/navigation'
import { Button, showDialog } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

function signIn(page: Page) {
  // It lies over the tabs.
  useOpenHouseLiveStore.getState().closePanel()
  openSignIn(page)
}

export function SignInButton() {
  const { t } = useI18n()
  const page = useRoute()
  return <Button title={t('auth.login')} size="small" kind="soft" onPress={() => signIn(page)} />
}

/** Tells a guest why to sign in, and leads there and back to the page. */
export function askToSignIn(title: string, text: string, page: Page) {
  void showDialog({
    title,
    text,
    buttons: [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('auth.login'), onPress: () => signIn(page) },
    ],
  })
}
