import { MESSAGE_TAPBACKS } from '@/domain/messages'
import { type BubbleBox } from '@/ui'

type Size = { width: number; height: number }

const MARGIN = 16

/** The position of the reaction bar: above its message, or below it in the upper part of the window. */
export function placePicker({ x, y, width, height }: BubbleBox, window: Size) {
  const barWidth = Math.min(window.width - 2 * MARGIN, 46 * MESSAGE_TAPBACKS.length + 20)
  const middle = x + width / 2 - barWidth / 2
  return {
    width: barWidth,
    left: Math.min(window.width - barWidth - MARGIN, Math.max(MARGIN, middle)),
    top: y > 0.38 * window.height ? Math.max(MARGIN, y - 58) : Math.min(window.height - 120, y + height + 10),
  }
}
