/** Digits in groups of three, counted from the right: 1250000 as "1 250 000". */
export const groupDigits = (digits: string): string => digits.replace(/\B(?=(\d{3})+$)/g, ' ')

/**
 * Returns the part of a text that belongs to the number. Without `hasDecimals`, pasted decimals are dropped: read as
 * digits, they would multiply the number by 100.
 */
export const keepNumber = (text: string, hasDecimals: boolean): string =>
  hasDecimals ? text.replace(/[^\d.,]/g, '') : text.replace(/[.,]\d{0,2}\D*$/, '').replace(/\D/g, '')

/**
 * Returns the decimals that `keepNumber` drops, like ",00" in "450,00". Another digit may make them a group of three.
 */
export const decimalsOf = (text: string): string => /\d([.,]\d{0,2})$/.exec(text)?.[1] ?? ''

/** Returns the digits after an edit of a grouped number. `caret` is the position after the edit. */
export function readGrouped(shown: string, typed: string, caret?: number): string {
  const digits = keepNumber(typed, false)
  const isOnlyBlankGone = typed.length === shown.length - 1 && digits === keepNumber(shown, false)
  const blank = [...shown].findIndex((character, index) => character !== typed[index])
  // If the caret isn't at the missing blank, the same number was pasted without blanks.
  if (!isOnlyBlankGone || caret !== blank) return digits
  // Backspace after a blank deletes the digit before it. Otherwise the blank would come back, and backspace would get
  // stuck.
  return keepNumber(shown.slice(0, blank - 1) + shown.slice(blank), false)
}
