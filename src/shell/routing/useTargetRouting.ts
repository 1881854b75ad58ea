import { useEffect, useState } from 'react'

import { links } from '@/platform/links'
import { notifications } from '@/platform/notifications'

import { makeTargetRouter } from './targetRouter'

/**
 * Listens to tapped notifications and incoming links for as long as the app lives, the ones that launched it included.
 * A link that comes while the splash plays is opened after it. The answer belongs to the container's `onReady`.
 */
export function useTargetRouting({ splashDone }: { splashDone: boolean }): () => void {
  const [router] = useState(makeTargetRouter)
  // A record for each arrival, so that the same link can come twice.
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
