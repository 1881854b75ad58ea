import { useRoute } from '@react-navigation/native'

import { t, useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { Button, showDialog } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

type Page = { name: string; params?: object }

/** The page opens again after the sign-in. */
function signIn({ name, params }: Page) {
  // It lies over the tabs.
  useOpenHouseLiveStore.getState().closePanel()
  navigate('MainTabs', { screen: 'Profil', params: { authIntent: 'login', wantedPage: { name, params } } })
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
