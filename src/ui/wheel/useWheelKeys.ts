import { type KeyboardEvent, useRef } from 'react'
import { Platform, type ViewProps } from 'react-native'

import { adjustableProps } from '../inputs/adjustableProps'

/** Letters typed within this time belong together: "5", "5" is 55. */
const TYPING_MS = 800

/** Lets a wheel be turned by the arrow keys and by typing the beginning of a label, and by screen readers. */
export function useWheelKeys(
  options: readonly { label: string }[],
  index: number,
  pick: (index: number) => void,
): ViewProps {
  const typed = useRef({ text: '', at: 0 })
  if (Platform.OS !== 'web') return adjustableProps(direction => pick(index + direction))
  const places: Record<string, number> = {
    ArrowDown: index + 1,
    ArrowUp: index - 1,
    PageDown: index + 10,
    PageUp: index - 10,
    Home: 0,
    End: options.length - 1,
  }
  const handleKey = (event: KeyboardEvent) => {
    const { key } = event
    if (key in places) {
      event.preventDefault()
      pick(places[key]!)
      return
    }
    if (key.length !== 1 || event.ctrlKey || event.metaKey || event.altKey) return
    const { text, at } = typed.current
    const beginning = (event.timeStamp - at < TYPING_MS ? text : '') + key.toLowerCase()
    typed.current = { text: beginning, at: event.timeStamp }
    const found = options.findIndex(({ label }) => label.toLowerCase().startsWith(beginning))
    if (found >= 0) pick(found)
  }
  return { role: 'slider', tabIndex: 0, onKeyDown: handleKey } as ViewProps
}
