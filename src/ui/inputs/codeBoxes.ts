/** Texts of the boxes after an edit, and the index of the box to focus next. */
type CodeEdit = { boxes: string[]; focus: number }

export function typeIntoBox(boxes: readonly string[], index: number, text: string): CodeEdit {
  // A whole code, pasted or filled in by the system.
  if (text.length === boxes.length) return { boxes: text.split(''), focus: boxes.length - 1 }
  const digits = text.replace(/\D/g, '')
  const own = boxes[index]!
  // On Android, fast typing is ahead of the focus: the new digit belongs in the next box.
  if (own.length === 1 && digits.length === 2 && digits.includes(own) && boxes[index + 1] === '') {
    return typeIntoBox(boxes, index + 1, digits.replace(own, ''))
  }
  return {
    boxes: boxes.map((box, i) => (i === index ? digits : box)),
    focus: digits ? Math.min(index + 1, boxes.length - 1) : index,
  }
}

/** The code, or undefined until every box holds exactly one character. */
export const completeCode = (boxes: readonly string[]): string | undefined =>
  boxes.every(box => box.length === 1) ? boxes.join('') : undefined
