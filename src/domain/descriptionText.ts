// Imported and verified listings carry markers in their description that nobody should read.
const HIDDEN_MARKS = [
  /<!--[\s\S]*?-->/g,
  /\bBRONTAVI_VERIFY:[\w.=-]*\w/gi,
  /<p>\s*<small>\s*Import OtoDom[\s\S]*?<\/small>\s*<\/p>/gi,
]
const HTML_TAG = /<\s*\/?[a-z][a-z0-9]*\b/i

/** The description as plain text; empty when it holds nothing to read. */
export function formatOfferDescriptionForDisplay(description: unknown): string {
  const raw = typeof description === 'string' ? description : ''
  const readable = HIDDEN_MARKS.reduce((text, mark) => text.replace(mark, ''), raw).trim()
  const text = HTML_TAG.test(readable) ? htmlToText(readable) : readable
  return text.replace(/(?:\r?\n){3,}/g, '\n\n').trim()
}

const htmlToText = (html: string) =>
  html
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/<\/p>/gi, '\n\n')
    .replace(/<\/li>/gi, '\n')
    .replace(/<[^>]*>/g, ' ')
    .replace(/&nbsp;/gi, ' ')
    .replace(/&amp;/g, '&')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/\s+\n/g, '\n')
    .replace(/[ \t]{2,}/g, ' ')
    .trim()
