import { act, screen } from '@testing-library/react-native'

import { makeSampleOffer } from '@/testing/fixtures'
import { renderScreen } from '@/testing/renderScreen'

import { changeForm, EditorProvider, makeEditor } from '../editor'
import { LocationPreview } from './LocationPreview'

test('whoever hides an address reads which of the own lines still tell the house number', () => {
  const texts = {
    title: 'Dom przy Ogrodowej 7',
    description: '🧭 Adres: Ogrodowa 7\nNowe 7 okien.\nOgrodowa 7, blisko.',
  }
  const editor = makeEditor(2, makeSampleOffer(2, { ...texts, street: 'Ogrodowa 7', isExactLocation: true }))
  renderScreen(
    <EditorProvider value={editor}>
      <LocationPreview isExact={false} />
    </EditorProvider>,
  )
  const warning = () => screen.queryByText('Dom przy Ogrodowej 7\nOgrodowa 7, blisko.')
  expect(warning()).toBeNull()
  act(() => changeForm(editor, () => ({ isExactLocation: false })))
  expect(warning()).not.toBeNull()
})
