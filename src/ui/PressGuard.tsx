import { createContext, type ReactNode, type RefObject, useContext, useLayoutEffect, useRef } from 'react'

/** Time that users need to notice another row under their finger. */
const NOTICE_MS = 500

const never = { current: -Infinity }

/** False if the clock was set back: buttons would ignore presses until it has caught up. */
function isWithin(ms: number, since: number): boolean {
  const passed = Date.now() - since
  return passed >= 0 && passed < ms
}

/** Time at which the rows around a button last moved. */
const MovedAt = createContext<Readonly<RefObject<number>>>(never)

let isAnsweringPress = false

/** Limits of a double tap: ms between its taps, and points between their positions. */
const DOUBLE_TAP_MS = 350
const DOUBLE_TAP_REACH = 24

let lastPress: { button: object; at: number; x: number; y: number } | undefined

type MovingRowsProps<Row> = {
  rows: readonly Row[] | undefined
  keyOf: (row: Row) => string
  children: ReactNode
}

/**
 * Wraps a list whose rows may move by themselves. Presses right after a move are ignored, because they were probably
 * meant for another row.
 */
export function PressGuard<Row>({ rows, keyOf, children }: MovingRowsProps<Row>) {
  const movedAt = useRef(-Infinity)
  const before = useRef(rows)
  useLayoutEffect(() => {
    const places = before.current
    before.current = rows
    // Rows that move because of the user's own press don't count.
    if (!places || !rows || isAnsweringPress) return
    const isOther = (row: Row, place: number) => place < rows.length && keyOf(row) !== keyOf(rows[place]!)
    if (places.some(isOther)) movedAt.current = Date.now()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- how rows are named doesn't change
  }, [rows])
  return <MovedAt value={movedAt}>{children}</MovedAt>
}

/** For list headers and other parts that keep their place when the rows change theirs. */
export const PressGuardExempt = ({ children }: { children: ReactNode }) => <MovedAt value={never}>{children}</MovedAt>

/** Presses by keyboard or screen reader have no coordinates. */
type PressEvent = { nativeEvent: object }

/**
 * Whether the press is the second of a double tap that began on another button. The first tap may have moved this one
 * under the finger, such as the heart of the next card.
 */
function isMeantForOther(button: object, event: PressEvent | undefined): boolean {
  // Key presses have no coordinates (0 in browsers). `NaN` keeps two of them on different buttons from counting as a
  // double tap.
  const { pageX, pageY } = (event?.nativeEvent ?? {}) as { pageX?: number; pageY?: number }
  const [x, y] = [pageX || NaN, pageY || NaN]
  const before = lastPress
  const isSecondTap =
    before !== undefined &&
    isWithin(DOUBLE_TAP_MS, before.at) &&
    Math.hypot(x - before.x, y - before.y) < DOUBLE_TAP_REACH
  lastPress = { button: isSecondTap ? before.button : button, at: Date.now(), x, y }
  return lastPress.button !== button
}

/** Returns a wrapper for press handlers: it ignores presses on a button that has just moved under the finger. */
export function useGuardedPress() {
  const movedAt = useContext(MovedAt)
  const button = useRef(null)
  return <Event extends PressEvent>(press: (event: Event) => void) =>
    (event: Event) => {
      if (isWithin(NOTICE_MS, movedAt.current) || isMeantForOther(button, event)) return
      isAnsweringPress = true
      try {
        press(event)
      } finally {
        // In a microtask, because React has rendered the changes by then.
        void Promise.resolve().then(() => (isAnsweringPress = false))
      }
    }
}
