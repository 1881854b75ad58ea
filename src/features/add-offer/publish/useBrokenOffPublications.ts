import { useEffect } from 'react'

import { useConnectionReturn } from '@/core/connection'
import { t } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { showDialog } from '@/ui'

import { getPublications } from './publications'

/**
 * What the user has begun to publish and what broke off, such as when the system ended the app, doesn't stay on the market
 * by halves: it is withdrawn at the start, after a sign-in and after an outage.
 */
export function useBrokenOffPublications() {
  const token = useAuthStore(state => state.token)
  useEffect(() => {
    if (token) void withdraw()
  }, [token])
  useConnectionReturn(token !== null, () => void withdraw())
}

async function withdraw() {
  if (Object.keys(await getPublications()).length === 0) return
  const { withdrawBrokenOff } = await import('./withdrawBrokenOff')
  const titles = await withdrawBrokenOff()
  if (titles.length === 0) return
  void showDialog({
    title: t('addOffer.step6.alerts.brokenOff.title'),
    text: t('addOffer.step6.alerts.brokenOff.message', { titles: titles.join(', ') }),
  })
}
