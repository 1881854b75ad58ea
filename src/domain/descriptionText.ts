// Markers for machines in the descriptions of imported and verified listings. The group is a marker's end: without it
// the text stays. An unclosed marker still matches up to the end, or a row of them would take many slow searches.
const HIDDEN_MARKS = [
  /<!--[\s\S]*?(-->|$)/g,
  /\bBRONTAVI_VERIFY:[\w.=-]*(\w)/gi,
  /<p>\s*<small>\s*Import OtoDom[\s\S]*?(<\/small>\s*<\/p>|$)/gi,
]

/**
 * Only known tags, because owners also write arrows and comparisons: ">>> OKAZJA <<<", "las > 2 km, dojazd < 10 min",
 * "<i wiele innych>".
 */
const TAG_NAMES =
  'a|abbr|address|article|aside|b|big|blockquote|body|br|button|caption|center|cite|code|col|colgroup|dd|del|details|' +
  'div|dl|dt|em|figcaption|figure|font|footer|form|h[1-6]|head|header|hr|html|i|iframe|img|input|ins|label|legend|li|' +
  'link|main|map|mark|meta|nav|o:p|ol|p|picture|pre|q|s|script|section|small|source|span|strike|strong|style|sub|summary|' +
  'sup|svg|table|tbody|td|tfoot|th|thead|time|title|tr|tt|u|ul|video|wbr'
const HTML_TAG = new RegExp(`</?(?:${TAG_NAMES})(?:\\s+[\\w:-]+\\s*=[^<>]*|\\s*/?)>`, 'gi')

/** The description without hidden markers and HTML. Text without HTML keeps its spaces and line breaks. */
export function readDescription(description: unknown): string {
  const raw = typeof description === 'string' ? description : ''
  const withoutMark = (text: string, mark: RegExp) => text.replace(mark, (found, end) => (end ? '' : found))
  const text = HIDDEN_MARKS.reduce(withoutMark, raw)
  return text.search(HTML_TAG) === -1 ? text : htmlToText(text)
}

/** The description as plain text; empty if nothing readable is left. */
export const formatOfferDescriptionForDisplay = (description: unknown): string =>
  readDescription(description)
    .trim()
    .replace(/(?:\r?\n){3,}/g, '\n\n')

const htmlToText = (html: string) =>
  html
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/<\/p>/gi, '\n\n')
    .replace(/<\/li>/gi, '\n')
    .replace(HTML_TAG, ' ')
    .replace(/&nbsp;/gi, ' ')
    .replace(/&amp;/g, '&')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/(?<!\s)\s+\n/g, '\n')
    .replace(/[ \t]{2,}/g, ' ')
    .trim()
