import { createContext, type RefObject, useCallback, useContext, useRef, useState } from 'react'
import { type ViewProps } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { type ListHandle } from '@/ui'

/** How long rows take to move to their new places; 0 unless a transition runs. */
export const RowTransitionMs = createContext(0)

/** Runs `change`, and animates the rows to their new places. */
export type RowTransition = (ms: number, change: () => void) => void

/** Runs the change a frame later, because the rows need the duration before they move. */
export function useRowTransition<Row>(list: RefObject<ListHandle<Row> | null>) {
  const [glideMs, setGlideMs] = useState(0)
  const end = useRef<ReturnType<typeof setTimeout>>(undefined)
  const glide: RowTransition = useCallback(
    (ms, change) => {
      // The first of two quick transitions must not end the second.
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

/** List cell that animates its position during a transition. */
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
