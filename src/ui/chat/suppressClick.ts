/** A click follows the finger at once, if it comes at all. */
const CLICK_MS = 50

/**
 * For browsers: the finger that lifts after a long press makes a click, too, which would press whatever is under it by
 * then.
 */
export function suppressClickAfterPress() {
  const drop = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
    // The next one is meant.
    stop()
  }
  const stop = () => document.removeEventListener('click', drop, true)
  const end = () => setTimeout(stop, CLICK_MS)
  document.addEventListener('click', drop, true)
  document.addEventListener('pointerup', end, { capture: true, once: true })
  document.addEventListener('pointercancel', end, { capture: true, once: true })
}
