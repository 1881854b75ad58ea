import { useEffect, useRef, useState } from 'react'
import { type GestureResponderEvent, type View } from 'react-native'

import { useOpenHouseLiveStore } from '@/features/events'
import { haptic } from '@/platform/haptics'

import { RADIAL_MENU_CLOSE_MS } from './RadialMenu'
import { type RadialMenuItem, radialMenuItemAt } from './radialMenu'

const LONG_PRESS_MS = 700

/**
 * Tells a tap from a long press, which opens the radial menu: the finger is dragged onto an item and let go.
 * Spread `touchProps` on the touch area.
 */
export function useLongPressMenu(onTap: (event?: GestureResponderEvent) => void) {
  const touchArea = useRef<View>(null)
  const center = useRef({ x: 0, y: 0 })
  const openTimer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Not the state: the finger may be gone before the opened menu is drawn.
  const isChoosing = useRef(false)
  const [menu, setMenu] = useState<'closed' | 'open' | 'leaving'>('closed')
  const [hovered, setHovered] = useState<RadialMenuItem | null>(null)

  useEffect(() => () => clearTimeout(openTimer.current), [])
  useEffect(() => {
    if (menu !== 'leaving') return
    const timer = setTimeout(() => setMenu('closed'), RADIAL_MENU_CLOSE_MS)
    return () => clearTimeout(timer)
  }, [menu])

  const measure = () =>
    touchArea.current?.measureInWindow((x, y, width, height) => {
      center.current = { x: x + width / 2, y: y + height / 2 }
      useOpenHouseLiveStore.getState().setPlusAnchor(center.current)
    })

  const open = () => {
    haptic('heavy')
    isChoosing.current = true
    setMenu('open')
  }

  const itemUnder = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    radialMenuItemAt(pageX - center.current.x, pageY - center.current.y)

  const handleGrant = () => {
    // The window may have changed its size without a new layout of the touch area.
    measure()
    setHovered(null)
    openTimer.current = setTimeout(open, LONG_PRESS_MS)
  }

  const handleMove = (event: GestureResponderEvent) => {
    const item = isChoosing.current ? itemUnder(event) : null
    if (item === hovered) return
    if (item) haptic('selection')
    setHovered(item)
  }

  const handleEnd = (event: GestureResponderEvent, tapEvent?: GestureResponderEvent) => {
    clearTimeout(openTimer.current)
    if (!isChoosing.current) return onTap(tapEvent)
    isChoosing.current = false
    setMenu('leaving')
    const item = itemUnder(event)
    if (!item) return
    haptic('success')
    item.run()
  }

  const touchProps = {
    ref: touchArea,
    onLayout: () => void requestAnimationFrame(measure),
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onResponderGrant: handleGrant,
    onResponderMove: handleMove,
    onResponderRelease: (event: GestureResponderEvent) => handleEnd(event, event),
    onResponderTerminate: (event: GestureResponderEvent) => handleEnd(event),
  }
  return { isOpen: menu === 'open', isDrawn: menu !== 'closed', hovered, touchProps }
}
