import { type KeyboardEvent } from 'react'
import { Platform, type ViewProps } from 'react-native'

/** Lets arrow keys and screen readers move a slider up or down in steps. */
export const adjustableProps = (shift: (direction: number) => void): ViewProps =>
  Platform.OS === 'web'
    ? ({
        role: 'slider',
        tabIndex: 0,
        onKeyDown: (event: KeyboardEvent) => {
          const direction = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 }[event.key]
          if (!direction) return
          // Otherwise the key would scroll the page.
          event.preventDefault()
          shift(direction)
        },
      } as ViewProps)
    : {
        accessible: true,
        // Not the role `slider`: VoiceOver only adjusts elements with this one.
        accessibilityRole: 'adjustable',
        accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
        onAccessibilityAction: ({ nativeEvent }) => shift(nativeEvent.actionName === 'increment' ? 1 : -1),
      }
