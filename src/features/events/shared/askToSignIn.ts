import { t } from '@/core/i18n'
import { openSignIn, type Page } from '@/core/navigation'
import { showDialog } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

/** Explains to a guest why to sign in, and opens the sign-in, which returns to `page`. */
export function askToSignIn(title: string, text: string, page: Page) {
  const signIn = () => {
    // The live panel would cover the sign-in.
    useOpenHouseLiveStore.getState().closePanel()
    openSignIn(page)
  }
  void showDialog({
    title,
    text,
    buttons: [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('auth.login'), onPress: signIn },
    ],
  })
}
