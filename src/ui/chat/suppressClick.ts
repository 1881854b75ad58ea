/** Time in which a click follows `pointerup`, if at all. */
const CLICK_MS = 50

/**
 * In browsers, lifting the finger after a long press causes a click. It would press whatever has opened under the
 * finger.
 */
export function suppressClickAfterPress() {
  const drop = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
    // The next click is intended.
    stop()
  }
  const stop = () => document.removeEventListener('click', drop, true)
  const end = () => setTimeout(stop, CLICK_MS)
  document.addEventListener('click', drop, true)
  document.addEventListener('pointerup', end, { capture: true, once: true })
  document.addEventListener('pointercancel', end, { capture: true, once: true })
}
