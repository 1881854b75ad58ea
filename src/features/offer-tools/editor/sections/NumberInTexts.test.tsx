import { act, screen } from '@testing-library/react-native'

import { makeSampleOffer } from '@/testing/fixtures'
import { renderScreen } from '@/testing/renderScreen'

import { changeForm, EditorProvider, makeEditor, resetForm } from '../editor'
import { NumberInTexts } from './NumberInTexts'

test('whoever saves a hidden address reads beforehand what becomes of title and description, which stay in the form', () => {
  const texts = { title: 'Dom przy Ogrodowej 7', description: 'Nowe 7 okien.\nOgrodowa 7, blisko parku.' }
  const editor = makeEditor(2, makeSampleOffer(2, { ...texts, street: 'Ogrodowa 7', isExactLocation: true }))
  renderScreen(
    <EditorProvider value={editor}>
      <NumberInTexts />
    </EditorProvider>,
  )
  const preview = () => screen.queryByText('Dom przy Ogrodowej\nOgrodowa, blisko parku.')
  expect(preview()).toBeNull()
  act(() => changeForm(editor, () => ({ isExactLocation: false })))
  expect(preview()).not.toBeNull()
  expect(editor.getState().form).toMatchObject(texts)
  act(() => resetForm(editor, { ...editor.getState().offer, isExactLocation: false }))
  expect(preview()).not.toBeNull()
})
