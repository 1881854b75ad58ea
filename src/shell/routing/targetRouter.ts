import { CommonActions, StackActions } from '@react-navigation/native'

import { dismissDialog } from '@/core/dialog'
import { flushNavigation, navigationRef } from '@/core/navigation'
import { type NotificationTap } from '@/platform/notifications'

import { parseLinkToPushTarget, parsePushTargetFromResponse, type PushTarget } from './pushTarget'

/** Time in which a tap that the system reports again counts as the same one. */
const SAME_TAP_MS = 600_000
const SAME_TARGET_MS = 1800

/** These pages are pushed, even above another page of the same route. */
const pushedScreens: PushTarget['screen'][] = ['OfferDetail', 'DealroomChat', 'ContactChat']

/** Opens the pages of tapped notifications and links. */
export function makeTargetRouter() {
  const handledTaps = new Map<string, number>()
  let lastOpened = { key: '', time: 0 }
  let pendingPushTarget: PushTarget | null = null

  function openPushTarget(target: PushTarget | null) {
    if (!target) return
    if (!navigationRef.isReady()) {
      pendingPushTarget = target
      return
    }
    const { screen, params } = target
    const key = `${screen}:${JSON.stringify(params)}`
    const time = Date.now()
    if (key === lastOpened.key && time - lastOpened.time < SAME_TARGET_MS) return
    lastOpened = { key, time }
    // An open dialog would seem to belong to the new page.
    dismissDialog()
    const isPushed = pushedScreens.includes(screen)
    navigationRef.dispatch(isPushed ? StackActions.push(screen, params) : CommonActions.navigate(screen, params))
  }

  return {
    handleNotificationResponse: (tap: NotificationTap | null) => {
      if (!tap) return
      const key = `${tap.notification.identifier}:${tap.actionIdentifier}`
      const time = Date.now()
      if (time - (handledTaps.get(key) ?? -Infinity) < SAME_TAP_MS) return
      handledTaps.set(key, time)
      openPushTarget(parsePushTargetFromResponse(tap))
    },

    handleIncomingLink: (link: string) => openPushTarget(parseLinkToPushTarget(link)),

    /** For the container's `onReady`: opens the page that was waiting for it. */
    handleNavigationReady: () => {
      flushNavigation()
      const target = pendingPushTarget
      pendingPushTarget = null
      openPushTarget(target)
    },
  }
}
