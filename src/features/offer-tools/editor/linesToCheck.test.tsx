/*
 * Renders the form's texts and the location preview on one editor, then changes its form to see
 * which lines both point out.
 */
import { act, screen } from '@testing-library/react-native'

import { fakeAnnounce } from '@/platform/announce/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { renderScreen } from '@/testing/renderScreen'

import { changeForm, EditorProvider, makeEditor } from './editor'
import { LocationPreview } from './sections/LocationPreview'
import { MainInfo } from './sections/MainInfo'

test('shows lines that may reveal a hidden house number, and announces the warning once per field', () => {
  // Only the third line is expected in the warning: the second has a 7 without the street.
  const description = '🧭 Adres: Ogrodowa 7\nNowe 7 okien.\nOgrodowa 7, blisko.'
  const editor = makeEditor(2, makeSampleOffer(2, { description, street: 'Ogrodowa 7', isExactLocation: true }))
  renderScreen(
    <EditorProvider value={editor}>
      <MainInfo />
      <LocationPreview isExact={false} />
    </EditorProvider>,
  )
  const warning = 'Sprawdź, czy to nie zdradza numeru budynku:'
  const change = (form: Parameters<typeof changeForm>[1]) => act(() => changeForm(editor, form))
  expect(screen.queryByText(warning, { exact: false })).toBeNull()

  change(() => ({ isExactLocation: false }))
  screen.getByText(`${warning}\nOgrodowa 7, blisko.`)
  // Two edits in a row, so that a repeated announcement for the title would show up.
  for (const title of ['Dom przy Ogrodowej 7', 'Dom przy Ogrodowej 7, cichy']) change(() => ({ title }))
  screen.getByText(`${warning}\nDom przy Ogrodowej 7, cichy`)
  screen.getByText('Dom przy Ogrodowej 7, cichy\nOgrodowa 7, blisko.')
  // One for the description when the address was hidden, and one for the first of both titles.
  expect(fakeAnnounce.said).toEqual([warning, warning])
})
