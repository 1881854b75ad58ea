/** Digits in groups of three, counted from the right: 1250000 as "1 250 000". */
export const groupDigits = (digits: string): string => digits.replace(/\B(?=(\d{3})+$)/g, ' ')

/** What of a typed text belongs to a number. */
export const keepNumber = (text: string, hasDecimals: boolean): string =>
  text.replace(hasDecimals ? /[^\d.,]/g : /\D/g, '')

/** The digits of a field that shows them in groups, after a change of its text. */
export function readGrouped(shown: string, typed: string): string {
  const digits = keepNumber(typed, false)
  const isOnlyBlankGone = typed.length === shown.length - 1 && digits === keepNumber(shown, false)
  if (!isOnlyBlankGone) return digits
  // Backspace behind a blank is meant for the digit before it, or it would go no further.
  const blank = [...shown].findIndex((character, index) => character !== typed[index])
  return keepNumber(shown.slice(0, blank - 1) + shown.slice(blank), false)
}
