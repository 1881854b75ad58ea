/** The first letters of the first two words. Of a single word, as many as `lettersOfOne` says. */
export function initialsOf(name: string, lettersOfOne: 1 | 2 = 1): string {
  const [first = '', second = ''] = name.trim().split(/\s+/)
  // A letter may be longer than one unit of the text.
  const letters = second ? [[...first][0], [...second][0]] : [...first].slice(0, lettersOfOne)
  return letters.join('').toUpperCase() || '?'
}
