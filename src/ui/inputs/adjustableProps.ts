import { type KeyboardEvent } from 'react'
import { Platform, type ViewProps } from 'react-native'

/** For what a finger moves along a track: the arrow keys and screen readers move it a step up or down. */
export const adjustableProps = (shift: (direction: number) => void): ViewProps =>
  Platform.OS === 'web'
    ? ({
        role: 'slider',
        tabIndex: 0,
        onKeyDown: (event: KeyboardEvent) => {
          const direction = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 }[event.key]
          if (!direction) return
          // The page would scroll.
          event.preventDefault()
          shift(direction)
        },
      } as ViewProps)
    : {
        accessible: true,
        // To an iPhone the role of a slider says nothing: its screen reader would offer no way to move it.
        accessibilityRole: 'adjustable',
        accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
        onAccessibilityAction: ({ nativeEvent }) => shift(nativeEvent.actionName === 'increment' ? 1 : -1),
      }
