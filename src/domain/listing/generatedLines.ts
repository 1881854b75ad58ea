import { step5Ai as english } from '@/i18n/en/addOffer/step5Ai'
import { step5Ai as polish } from '@/i18n/pl/addOffer/step5Ai'

/** The languages in which the app writes descriptions. */
export const writtenTexts = [polish, english]

/** The beginning of a generated line, before and after a change of the listing. */
export type Change = readonly [old: string, next: string]

/** Pairs the lines by index. */
export const changesBetween = (old: readonly string[], next: readonly string[]): Change[] =>
  old.map((line, index) => [line, next[index]!])

/** Updates generated lines that still begin with an old text. All other text is the owner's. */
export const updateLines = (description: string, changes: readonly Change[]): string =>
  [...new Map(changes.flatMap(inBothBlanks))].reduce(follow, description)

/** Also matches texts whose non-breaking spaces were lost by copy and paste. */
const inBothBlanks = ([old, next]: Change): Change[] => [
  [old, next],
  [old.replace(/\u00a0/g, ' '), next],
]

/** Replaces the old beginning of lines, unless the text goes on in the same word or number. */
function follow(description: string, [old, next]: Change): string {
  if (old === next) return description
  const [start, ...lines] = `\n${description}`.split(`\n${old}`)
  return lines
    .reduce((text, rest) => {
      const saysMore = /^(?:[\p{L}\d]|[^\S\n]\d)/u.test(rest)
      const hasFollowed = next.startsWith(old) && `${old}${rest}`.startsWith(next)
      return `${text}\n${saysMore || hasFollowed ? old : next}${rest}`
    }, start!)
    .slice(1)
}
