import { createContext, type ReactNode, type RefObject, useContext, useLayoutEffect, useRef } from 'react'

/** So long it takes to notice that something else lies under one's finger. */
const NOTICE_MS = 500

const never = { current: -Infinity }

/** When the rows around a button have moved last. */
const MovedAt = createContext<Readonly<RefObject<number>>>(never)

let isAnsweringPress = false

type MovingRowsProps<Row> = {
  rows: readonly Row[] | undefined
  keyOf: (row: Row) => string
  children: ReactNode
}

/** Around a list whose rows may move by themselves: no press counts on them until that could be noticed. */
export function MovingRows<Row>({ rows, keyOf, children }: MovingRowsProps<Row>) {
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
export const StillAmongRows = ({ children }: { children: ReactNode }) => <MovedAt value={never}>{children}</MovedAt>

/** Makes a handler of presses that leaves out those on something that has just come under the finger. */
export function useSurePress() {
  const movedAt = useContext(MovedAt)
  return <Event,>(press: (event: Event) => void) =>
    (event: Event) => {
      if (Date.now() - movedAt.current < NOTICE_MS) return
      isAnsweringPress = true
      try {
        press(event)
      } finally {
        // By then React has drawn what the press has changed.
        void Promise.resolve().then(() => (isAnsweringPress = false))
      }
    }
}
