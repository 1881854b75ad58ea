import { t } from '@/core/i18n'
import { openSignIn, type Page } from '@/core/navigation'
import { confirm } from '@/ui'

import { useOpenHouseLiveStore } from '../openHouseLive'

/** Explains to a guest why to sign in, and opens the sign-in, which returns to `page`. */
export async function askToSignIn(title: string, text: string, page: Page) {
  if (!(await confirm({ title, text, yes: t('auth.login') }))) return
  // The live panel would cover the sign-in.
  useOpenHouseLiveStore.getState().closePanel()
  openSignIn(page)
}
