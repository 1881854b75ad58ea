import { useEffect, useRef, useState } from 'react'
import { Gesture } from 'react-native-gesture-handler'

import { haptic } from '@/platform/haptics'

import { RADIAL_MENU_CLOSE_MS } from './RadialMenu'
import { type RadialMenuItem, radialMenuItemAt } from './radialMenu'

const LONG_PRESS_MS = 700

type Finger = { x: number; y: number }

/**
 * Tells a tap from a long press, which opens the radial menu: the finger is dragged onto an item and lifted. Wrap the
 * touch area (`size` wide and high) in `gesture`.
 */
export function useLongPressMenu(size: number, onTap: () => void) {
  const openTimer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // A ref, because the finger may be lifted before the opened menu is rendered.
  const isChoosing = useRef(false)
  // The last reported position, because the coordinates of a gesture's end event differ between platforms.
  const finger = useRef<Finger>({ x: 0, y: 0 })
  const [menu, setMenu] = useState<'closed' | 'open' | 'leaving'>('closed')
  const [hovered, setHovered] = useState<RadialMenuItem | null>(null)

  useEffect(() => () => clearTimeout(openTimer.current), [])
  useEffect(() => {
    if (menu !== 'leaving') return
    const timer = setTimeout(() => setMenu('closed'), RADIAL_MENU_CLOSE_MS)
    return () => clearTimeout(timer)
  }, [menu])

  const open = () => {
    haptic('heavy')
    isChoosing.current = true
    setMenu('open')
  }

  const itemUnderFinger = () => radialMenuItemAt(finger.current.x - size / 2, finger.current.y - size / 2)

  const handleStart = ({ x, y }: Finger) => {
    finger.current = { x, y }
    setHovered(null)
    openTimer.current = setTimeout(open, LONG_PRESS_MS)
  }

  const handleMove = ({ x, y }: Finger) => {
    finger.current = { x, y }
    const item = isChoosing.current ? itemUnderFinger() : null
    if (item === hovered) return
    if (item) haptic('selection')
    setHovered(item)
  }

  const handleEnd = () => {
    clearTimeout(openTimer.current)
    if (!isChoosing.current) return onTap()
    isChoosing.current = false
    setMenu('leaving')
    const item = itemUnderFinger()
    if (!item) return
    haptic('success')
    item.run()
  }

  /** Opens the menu with one item highlighted, without a finger. Null closes it. */
  const show = (item: RadialMenuItem | null) => {
    setHovered(item)
    setMenu(item ? 'open' : 'leaving')
  }

  // A pan with distance 0 starts with the touch, so no other gesture takes the finger away on its way to an item.
  const gesture = Gesture.Pan()
    .minDistance(0)
    .runOnJS(true)
    .withTestId('add-button')
    .onBegin(handleStart)
    .onUpdate(handleMove)
    .onFinalize(handleEnd)

  return { isOpen: menu === 'open', isDrawn: menu !== 'closed', hovered, gesture, show }
}
