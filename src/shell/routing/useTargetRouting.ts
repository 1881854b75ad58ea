import { useEffect, useState } from 'react'

import { links } from '@/platform/links'
import { notifications } from '@/platform/notifications'

import { makeTargetRouter } from './targetRouter'

/**
 * Opens the pages of tapped notifications and incoming links, including the one that launched the app. Links that
 * arrive during the splash wait for its end. Returns the handler for the container's `onReady`.
 */
export function useTargetRouting({ splashDone }: { splashDone: boolean }): () => void {
  const [router] = useState(makeTargetRouter)
  // An object, so that the same link can be opened twice.
  const [arrival, setArrival] = useState<{ link: string } | null>(null)

  useEffect(() => {
    void notifications.getLastTap().then(router.handleNotificationResponse)
    return notifications.onTapped(router.handleNotificationResponse)
  }, [router])

  useEffect(() => {
    void links.getInitialUrl().then(link => link && setArrival(newer => newer ?? { link }))
    return links.onUrl(link => setArrival({ link }))
  }, [])

  useEffect(() => {
    if (splashDone && arrival) router.handleIncomingLink(arrival.link)
  }, [splashDone, arrival, router])

  return router.handleNavigationReady
}
