import { createContext, type RefObject, useCallback, useContext, useRef, useState } from 'react'
import { type ViewProps } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { type ListHandle } from '@/ui'

/** How long rows take to their next places; 0 while they only follow the finger. */
export const RowTransitionMs = createContext(0)

/** Changes what the list shows, so that its rows glide apart or together. */
export type RowTransition = (ms: number, change: () => void) => void

/** The rows have to know of it before they move, so the change waits for a frame. */
export function useRowTransition<Row>(list: RefObject<ListHandle<Row> | null>) {
  const [glideMs, setGlideMs] = useState(0)
  const end = useRef<ReturnType<typeof setTimeout>>(undefined)
  const glide: RowTransition = useCallback(
    (ms, change) => {
      // Of two quick ones the first must not end the second.
      clearTimeout(end.current)
      setGlideMs(ms)
      requestAnimationFrame(() => {
        list.current?.prepareForLayoutAnimationRender()
        change()
        end.current = setTimeout(() => setGlideMs(0), ms)
      })
    },
    [list],
  )
  return { glide, glideMs }
}

/** The place of a row in the list. */
export function AnimatedCell({ style, ...cell }: ViewProps) {
  const ms = useContext(RowTransitionMs)
  const move = { transitionProperty: 'top', transitionDuration: ms, transitionTimingFunction: 'ease-out' } as const
  return (
    <Animated.View
      {...cell}
      entering={ms > 0 ? FadeIn.duration(Math.round(0.85 * ms)) : undefined}
      style={[style, ms > 0 && move]}
    />
  )
}
