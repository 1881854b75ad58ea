/** Initials of the first two words. A single word gives `lettersOfOne` letters. */
export function initialsOf(name: string, lettersOfOne: 1 | 2 = 1): string {
  const [first = '', second = ''] = name.trim().split(/\s+/)
  // Spread, because some letters take two UTF-16 units.
  const letters = second ? [[...first][0], [...second][0]] : [...first].slice(0, lettersOfOne)
  return letters.join('').toUpperCase() || '?'
}
