import { inTime, wait } from '@/core/wait'

// Leaving the address for a button may change what stands above that. It mustn't move away under the finger.

let rest = Promise.resolve()
let lift = () => {}

function down() {
  lift()
  rest = new Promise(resolve => (lift = resolve))
}

/** Only then is the button pressed. */
const up = () => void setTimeout(lift)

/** For a view around the buttons. Browsers tell of a mouse only as a pointer, phones of a finger only as a touch. */
export const fingerWatch = {
  onTouchStart: down,
  onTouchEnd: up,
  onTouchCancel: up,
  onPointerDown: down,
  onPointerUp: up,
  onPointerCancel: up,
}

/** A browser tells of a tap only when it has taken the focus away. A finger that leaves the view isn't seen any more. */
export const fingerIsUp = () => wait(0).then(() => inTime(rest, 2000))
