/*
 * Starts the door sound quietly and calls its stop function five seconds later.
 */
import { playSound } from '@/platform/sounds'

const LONGEST_MS = 5000

export function playDoorSound() {
  const stop = playSound(require('../../../assets/sounds/door.mp3'), { volume: 0.24, isAmbient: true })
  setTimeout(stop, LONGEST_MS)
}
