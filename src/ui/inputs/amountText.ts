/** Digits in groups of three, counted from the right: 1250000 as "1 250 000". */
export const groupDigits = (digits: string): string => digits.replace(/\B(?=(\d{3})+$)/g, ' ')

/** What of a typed text belongs to a number. Decimals come by pasting: as digits they would make it a hundredfold. */
export const keepNumber = (text: string, hasDecimals: boolean): string =>
  hasDecimals ? text.replace(/[^\d.,]/g, '') : text.replace(/[.,]\d{0,2}\D*$/, '').replace(/\D/g, '')

/** The end of a text that `keepNumber` leaves out, as long as it may still become a group of three: "450,00". */
export const decimalsOf = (text: string): string => /\d([.,]\d{0,2})$/.exec(text)?.[1] ?? ''

/** The digits of a field that shows them in groups, after a change of its text; `caret` is where that has left it. */
export function readGrouped(shown: string, typed: string, caret?: number): string {
  const digits = keepNumber(typed, false)
  const isOnlyBlankGone = typed.length === shown.length - 1 && digits === keepNumber(shown, false)
  const blank = [...shown].findIndex((character, index) => character !== typed[index])
  // The same number, pasted without its blanks, leaves the caret behind it.
  if (!isOnlyBlankGone || caret !== blank) return digits
  // Backspace behind a blank is meant for the digit before it, or it would go no further.
  return keepNumber(shown.slice(0, blank - 1) + shown.slice(blank), false)
}
