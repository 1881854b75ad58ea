import { createContext, type ReactNode, type RefObject, useContext, useLayoutEffect, useRef } from 'react'

/** So long it takes to notice that something else lies under one's finger. */
const NOTICE_MS = 500

const never = { current: -Infinity }

/** Never once the clock has been set back: buttons would stay deaf until it has caught up. */
function isWithin(ms: number, since: number): boolean {
  const passed = Date.now() - since
  return passed >= 0 && passed < ms
}

/** When the rows around a button have moved last. */
const MovedAt = createContext<Readonly<RefObject<number>>>(never)

let isAnsweringPress = false

/** Of two taps: they come one after the other, and a finger doesn't meet the same point twice. */
const DOUBLE_TAP_MS = 350
const DOUBLE_TAP_REACH = 24

let lastPress: { button: object; at: number; x: number; y: number } | undefined

type MovingRowsProps<Row> = {
  rows: readonly Row[] | undefined
  keyOf: (row: Row) => string
  children: ReactNode
}

/** Around a list whose rows may move by themselves: no press counts on them until that could be noticed. */
export function PressGuard<Row>({ rows, keyOf, children }: MovingRowsProps<Row>) {
  const movedAt = useRef(-Infinity)
  const before = useRef(rows)
  useLayoutEffect(() => {
    const places = before.current
    before.current = rows
    // What a press changes at once is what the user wanted.
    if (!places || !rows || isAnsweringPress) return
    const isOther = (row: Row, place: number) => place < rows.length && keyOf(row) !== keyOf(rows[place]!)
    if (places.some(isOther)) movedAt.current = Date.now()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- how rows are named doesn't change
  }, [rows])
  return <MovedAt value={movedAt}>{children}</MovedAt>
}

/** For what scrolls with the rows and stays in its place. */
export const PressGuardExempt = ({ children }: { children: ReactNode }) => <MovedAt value={never}>{children}</MovedAt>

/** Keys and screen readers press without a finger. */
type PressEvent = { nativeEvent: object }

/**
 * Whether the press belongs to a double tap that began on another button: what the first tap did has put this one in its
 * place, such as the heart of the next card.
 */
function isMeantForOther(button: object, event: PressEvent | undefined): boolean {
  // A key presses without a place. Browsers call that 0, and two buttons may well be pressed so in a moment.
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

/** Makes a handler of presses that leaves out those on something that has just come under the finger. */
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
        // By then React has drawn what the press has changed.
        void Promise.resolve().then(() => (isAnsweringPress = false))
      }
    }
}
