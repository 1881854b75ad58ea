import { withoutAccents } from './text'

const ACCENTED = /[ąćęłńóśźż]/g

// Accented letters sort right after their plain ones; "~" sorts after every Latin letter.
const SORT_KEYS: Readonly<Record<string, string>> = {
  ą: 'a~',
  ć: 'c~',
  ę: 'e~',
  ł: 'l~',
  ń: 'n~',
  ó: 'o~',
  ś: 's~',
  ź: 'z~',
  ż: 'z~~',
}

const sortKey = (text: string) =>
  withoutAccents(
    text
      .normalize('NFC')
      .toLowerCase()
      .replace(ACCENTED, letter => SORT_KEYS[letter] ?? letter),
  )

/** Polish alphabetical order for `sort`, ignoring case. Some phones' JavaScript engines don't know it. */
export function comparePolish(a: string, b: string): number {
  const keyA = sortKey(a)
  const keyB = sortKey(b)
  if (keyA === keyB) return 0
  return keyA < keyB ? -1 : 1
}
