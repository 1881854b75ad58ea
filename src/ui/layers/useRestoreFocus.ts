import { type RefObject, useEffect, useRef } from 'react'
import { Platform, type View } from 'react-native'

import { readFrom } from '@/platform/announce'

import { useIsInteractive } from './Layer'

/** What had the focus, and whether the browser drew its focus ring. */
type Place = { element: HTMLElement; name: string; hasRing: boolean }

/** Whether the last key was pressed in a text field. */
let hasTyped = false

/**
 * For a page or layer in a browser, which loses the focus whenever another one covers it: back in use, it finds the focus
 * where it was. One that opens takes it, so that the keyboard begins there and a screen reader tells its name. Whoever
 * has put the focus elsewhere meanwhile, such as into a field or on a tab, keeps it. A button that stays beside the page
 * which it has opened hands it on.
 */
export function useRestoreFocus(isInUse: boolean) {
  const ref = useRef<View>(null)
  const place = useRef<Place>(undefined)
  useEffect(() => {
    if (Platform.OS === 'web' && isInUse) return keepFocus(ref.current as unknown as HTMLElement, place)
  }, [isInUse])
  return ref
}

/** For the view around a page. */
export const usePageFocus = () => useRestoreFocus(useIsInteractive())

function keepFocus(frame: HTMLElement, place: RefObject<Place | undefined>) {
  const leaving = new AbortController()
  const { signal } = leaving
  const note = ({ target }: Event) => {
    const element = target as HTMLElement
    if (element.tabIndex >= 0)
      place.current = { element, name: nameOf(element), hasRing: element.matches(':focus-visible') }
  }
  // Not where it was taken away: from what is being covered, or a button that is busy.
  const forget = ({ target, relatedTarget }: FocusEvent) => {
    const isLeft = relatedTarget ? !frame.contains(relatedTarget as Node) : isUsable(target as Element)
    if (isLeft) place.current = undefined
  }
  frame.addEventListener('focusin', note, { signal })
  frame.addEventListener('focusout', forget, { signal })
  const noteKey = ({ target }: Event) => void (hasTyped = (target as Element).matches('input, textarea'))
  frame.addEventListener('keydown', noteKey, { signal, capture: true })

  // Keys scroll what was pressed last, unless the frame around it has the focus.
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
    // Its code or its data may still be on their way.
    else if (triesLeft > 0) setTimeout(begin, 250, triesLeft - 1)
  }
  // What was covered is free by then. Pages lie in each other: the outer ones come later, and all come before one begins.
  setTimeout(() => {
    if (signal.aborted) return
    if (isFree() && place.current) giveBack(frame, place.current)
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

/** Lists use their rows again for other records: the name tells which one it was. */
function giveBack(frame: HTMLElement, { element, name, hasRing }: Place) {
  const found = [element, ...frame.querySelectorAll<HTMLElement>(STOPS)].filter(isUsable)
  const target = found.find(stop => nameOf(stop) === name) ?? (element.isConnected ? element : undefined)
  // Where people mostly use a finger, a text field would bring up the keyboard. Some such phones also claim a finer pointer.
  if (target?.matches('input, textarea') && !matchMedia('(pointer: fine)').matches) return
  // After typing, browsers would draw the ring also around a button that was tapped.
  target?.focus({ preventScroll: true, focusVisible: hasTyped && !hasRing ? false : undefined })
}

/** A frame can be focused only for as long as it is: a press on its ground isn't to do so. */
function focusFrame(frame: HTMLElement, name: string) {
  const given = { tabindex: '-1', role: 'group', 'aria-label': name }
  const added = Object.entries(given).filter(([attribute]) => !frame.hasAttribute(attribute))
  added.forEach(([attribute, value]) => frame.setAttribute(attribute, value))
  frame.style.outline = 'none'
  readFrom(frame as unknown as View)
  frame.addEventListener('blur', () => added.forEach(([attribute]) => frame.removeAttribute(attribute)), { once: true })
}
