import { t } from '@/core/i18n'
import { openSignIn, type Page } from '@/core/navigation'
import { showDialog } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

/** Tells a guest why to sign in, and leads there and back to the page. */
export function askToSignIn(title: string, text: string, page: Page) {
  const signIn = () => {
    // It lies over the tabs.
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
