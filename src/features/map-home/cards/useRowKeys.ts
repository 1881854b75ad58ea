import { type KeyboardEvent } from 'react'
import { Platform, type ViewProps } from 'react-native'

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 }

/**
 * Makes the row a single stop of the keyboard, which is its chosen card. From there the arrows lead to the other cards,
 * and up and down to the heart of the same one.
 */
export function useRowKeys(chooseNext: (step: number) => void): ViewProps {
  if (Platform.OS !== 'web') return {}
  const handleKey = (event: KeyboardEvent<HTMLElement>) => {
    const { key, currentTarget: row } = event
    const focused = event.target as HTMLElement
    const step = steps[key]
    if (step) {
      chooseNext(step)
      // The row itself scrolls to the card.
      requestAnimationFrame(() => row.querySelector<HTMLElement>('[tabindex="0"]')?.focus({ preventScroll: true }))
    } else if (key === 'ArrowUp' || key === 'ArrowDown') {
      const parts = focused.parentElement?.querySelectorAll<HTMLElement>(':scope > [tabindex]') ?? []
      ;[...parts].find(part => part !== focused)?.focus()
    } else return
    event.preventDefault()
  }
  return { onKeyDown: handleKey } as ViewProps
}

/** Of a card, and of the heart on it. */
export const rowTabIndex = (isChosen: boolean) => (Platform.OS === 'web' ? (isChosen ? 0 : -1) : undefined)
