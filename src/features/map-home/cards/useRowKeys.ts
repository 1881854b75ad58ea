import { type KeyboardEvent } from 'react'
import { Platform, type ViewProps } from 'react-native'

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 }

/**
 * Makes the row a single tab stop, at its selected card. Left and right arrows move between cards, up and down arrows
 * between a card and its heart.
 */
export function useRowKeys(chooseNext: (step: number) => void): ViewProps {
  if (Platform.OS !== 'web') return {}
  const handleKey = (event: KeyboardEvent<HTMLElement>) => {
    const { key, currentTarget: row } = event
    const focused = event.target as HTMLElement
    const step = steps[key]
    if (step) {
      chooseNext(step)
      // The row scrolls to the card by itself.
      requestAnimationFrame(() => row.querySelector<HTMLElement>('[tabindex="0"]')?.focus({ preventScroll: true }))
    } else if (key === 'ArrowUp' || key === 'ArrowDown') {
      const parts = focused.parentElement?.querySelectorAll<HTMLElement>(':scope > [tabindex]') ?? []
      ;[...parts].find(part => part !== focused)?.focus()
    } else return
    event.preventDefault()
  }
  return { onKeyDown: handleKey } as ViewProps
}

/** `tabIndex` of a card and of its heart. */
export const rowTabIndex = (isChosen: boolean) => (Platform.OS === 'web' ? (isChosen ? 0 : -1) : undefined)
