import { type RefObject, useEffect, useRef } from 'react'
import { Platform, type View } from 'react-native'

import { readFrom } from '@/platform/announce'

import { useIsInteractive } from './Layer'

/** The element that had the focus, and whether the browser drew its focus ring. */
type Place = { element: HTMLElement; name: string; hasRing: boolean }

/** Whether the last key was pressed in a text field. */
let hasTyped = false

/**
 * Web only. Browsers drop the focus when another page or layer covers this one: it is restored afterwards. A page or
 * layer that opens takes the focus, so that the keyboard starts there and screen readers announce its title. Focus that
 * the user has moved meanwhile, such as into a field or onto a tab, stays. A button that remains visible beside the
 * page that it has opened gives up its focus.
 */
export function useRestoreFocus(isInUse: boolean) {
  const ref = useRef<View>(null)
  const place = useRef<Place>(undefined)
  useEffect(() => {
    if (Platform.OS === 'web' && isInUse) return trackFocus(ref.current as unknown as HTMLElement, place)
  }, [isInUse])
  return ref
}

/** For the root view of a page. */
export const usePageFocus = () => useRestoreFocus(useIsInteractive())

function trackFocus(frame: HTMLElement, place: RefObject<Place | undefined>) {
  const leaving = new AbortController()
  const { signal } = leaving
  const note = ({ target }: Event) => {
    const element = target as HTMLElement
    if (element.tabIndex >= 0)
      place.current = { element, name: nameOf(element), hasRing: element.matches(':focus-visible') }
  }
  // Only if the user moved the focus. Browsers also drop it from an element that gets covered or disabled.
  const forget = ({ target, relatedTarget }: FocusEvent) => {
    const isLeft = relatedTarget ? !frame.contains(relatedTarget as Node) : isUsable(target as Element)
    if (isLeft) place.current = undefined
  }
  frame.addEventListener('focusin', note, { signal })
  frame.addEventListener('focusout', forget, { signal })
  const noteKey = ({ target }: Event) => void (hasTyped = (target as Element).matches('input, textarea'))
  frame.addEventListener('keydown', noteKey, { signal, capture: true })

  // Arrow keys scroll the list that was pressed last, unless the frame around it has the focus.
  let isPressed = false
  const press = () => {
    isPressed = true
    const focused = document.activeElement as HTMLElement
    if (focused.tabIndex < 0) focused.blur()
  }
  frame.addEventListener('pointerdown', press, { signal, capture: true })

  const opener = document.activeElement
  const isFree = () =>
    isFocusLost() ||
    (document.activeElement === opener && opener!.matches('[role="button"]') && !frame.contains(opener))
  const begin = (triesLeft = 20) => {
    if (signal.aborted || isPressed || !isFree()) return
    const find = (selector: string) => [...frame.querySelectorAll<HTMLElement>(selector)].find(isUsable)
    const dialog = find('[role$="dialog"]')
    const name = dialog?.ariaLabel ?? find('h1, h2, h3, [role="heading"]')?.textContent
    if (name) focusFrame(dialog ?? frame, name)
    // The heading is missing until the page's code and data have loaded.
    else if (triesLeft > 0) setTimeout(begin, 250, triesLeft - 1)
  }
  // Deferred, because covered elements are still inert now. Pages are nested, and effects of the outer ones run later:
  // all of them restore the focus before any takes it.
  setTimeout(() => {
    if (signal.aborted) return
    if (isFree() && place.current) restoreFocus(frame, place.current)
    setTimeout(begin)
  })
  return () => leaving.abort()
}

const STOPS = 'a, button, input, textarea, [tabindex="0"]'

const nameOf = (element: Element) => element.ariaLabel ?? element.textContent

const isUsable = (element: Element) =>
  element.getClientRects().length > 0 && !element.closest('[inert]') && !element.matches(':disabled')

function isFocusLost() {
  const { activeElement, body } = document
  return !activeElement || activeElement === body || !isUsable(activeElement)
}

/** Lists recycle their rows for other records, so the element is found by its name. */
function restoreFocus(frame: HTMLElement, { element, name, hasRing }: Place) {
  const found = [element, ...frame.querySelectorAll<HTMLElement>(STOPS)].filter(isUsable)
  const target = found.find(stop => nameOf(stop) === name) ?? (element.isConnected ? element : undefined)
  // On touch devices, focusing a text field opens the keyboard. Not `any-pointer`: some phones claim a fine one, too.
  if (target?.matches('input, textarea') && !matchMedia('(pointer: fine)').matches) return
  // After typing, browsers would draw the focus ring even around a button that was tapped.
  target?.focus({ preventScroll: true, focusVisible: hasTyped && !hasRing ? false : undefined })
}

/** Makes the frame focusable only until it loses the focus: a press on its background must not focus it. */
function focusFrame(frame: HTMLElement, name: string) {
  const given = { tabindex: '-1', role: 'group', 'aria-label': name }
  const added = Object.entries(given).filter(([attribute]) => !frame.hasAttribute(attribute))
  added.forEach(([attribute, value]) => frame.setAttribute(attribute, value))
  frame.style.outline = 'none'
  readFrom(frame as unknown as View)
  frame.addEventListener('blur', () => added.forEach(([attribute]) => frame.removeAttribute(attribute)), { once: true })
}
