import { useEffect, useRef, useState } from 'react'
import { type LayoutChangeEvent, type ScrollView } from 'react-native'

/** A section that has just appeared needs a moment until it is laid out. */
const PAUSE_MS = 300
const SPACE_ABOVE = 24

/** Leads from one answer to the next question: `goTo` brings a section of the page into view. */
export function useSectionScroll<Section extends string>() {
  const page = useRef<ScrollView>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const [sections] = useState(() => {
    const tops = new Map<Section, number>()
    return {
      place: (section: Section) => (event: LayoutChangeEvent) => void tops.set(section, event.nativeEvent.layout.y),
      goTo: (section: Section | 'end') => {
        clearTimeout(timer.current)
        timer.current = setTimeout(() => {
          const top = section === 'end' ? undefined : tops.get(section)
          if (section === 'end') page.current?.scrollToEnd()
          else if (top !== undefined) page.current?.scrollTo({ y: Math.max(0, top - SPACE_ABOVE) })
        }, PAUSE_MS)
      },
    }
  })
  return { page, ...sections }
}
