import { useEffect, useRef, useState } from 'react'
import { type LayoutChangeEvent, type ScrollView } from 'react-native'

/** A section that has just appeared needs a moment until it is laid out. */
const PAUSE_MS = 300
/** Longer after a wheel, because users turn it several times, and it mustn't scroll away under the finger. */
const WHEEL_PAUSE_MS = 700
const SPACE_ABOVE = 24

/** Leads from one answer to the next question: `goTo` brings a section of the page into view. */
export function useSectionScroll<Section extends string>() {
  const page = useRef<ScrollView>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const [sections] = useState(() => {
    const tops = new Map<Section, number>()
    let reached: Section | null = null
    const stay = () => clearTimeout(timer.current)
    const goTo = (section: Section | 'end', pause = PAUSE_MS) => {
      stay()
      timer.current = setTimeout(() => {
        const top = section === 'end' ? undefined : tops.get(section)
        if (section === 'end') page.current?.scrollToEnd()
        else reached = section
        if (top !== undefined) page.current?.scrollTo({ y: Math.max(0, top - SPACE_ABOVE) })
      }, pause)
    }
    return {
      place: (section: Section) => (event: LayoutChangeEvent) => void tops.set(section, event.nativeEvent.layout.y),
      goTo,
      /** Call it after each turn of a wheel. Scrolls to the next section, but only once. */
      goOnTo: (section: Section | null) => {
        if (section === null) {
          reached = null
          stay()
        } else if (section !== reached) goTo(section, WHEEL_PAUSE_MS)
      },
      /** Cancels a pending scroll. Call it when a finger touches the page, or the mouse wheel turns. */
      stay,
    }
  })
  return { page, ...sections }
}
