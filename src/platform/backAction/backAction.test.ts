/*
 * Tests the browser version of onBackAction against an array that plays the history, with the
 * current entry last. The module's popstate listener is caught in handleMove, so the test can fire
 * it by hand.
 */
import { onBackAction } from './index.web'

/** Minimal fake of `window.history`. */
const entries: unknown[] = [null]
const history = {
  get state() {
    return entries.at(-1)
  },
  pushState: (state: unknown) => void entries.push(state),
  back: jest.fn(),
}
let handleMove = (_event: { state: unknown }) => {}

/**
 * The entry is removed before the event, as in a browser, where popstate reports the state that
 * was moved to.
 */
function pressBack() {
  entries.pop()
  handleMove({ state: history.state })
}

test("the browser's back button calls the newest listener, and leaves the page only without one", () => {
  const addEventListener = (_name: string, listener: typeof handleMove) => void (handleMove = listener)
  Object.assign(globalThis, { history, addEventListener })
  const screen = jest.fn(() => true)
  const sheet = jest.fn(() => true)
  const forgetScreen = onBackAction(screen)
  const forgetSheet = onBackAction(sheet)

  // The guard entry is popped, the sheet returns true, and a new guard is pushed for the next
  // press.
  pressBack()
  expect([sheet, screen].map(listener => listener.mock.calls.length)).toEqual([1, 0])
  forgetSheet()
  pressBack()
  expect([sheet, screen].map(listener => listener.mock.calls.length)).toEqual([1, 1])

  expect(history.back).not.toHaveBeenCalled()
  forgetScreen()
  pressBack()
  expect(history.back).toHaveBeenCalled()
})
