type WordSpan = { word: string; start: number }

/** The words of a line with the positions of their first characters. */
export const getWordSpans = (line: string): WordSpan[] =>
  [...line.matchAll(/\S+/g)].map(({ 0: word, index }) => ({ word, start: index }))
