import { render, screen } from '@testing-library/react-native'

import { fakeAnnounce } from '@/platform/announce/fake'

import { Button } from '../Button'
import { Text } from '../Text'
import { TextField } from './TextField'

test('announces an error once, and never a hint', () => {
  const field = (note: { error?: string; hint?: string }) => <TextField label="Tytuł" status="error" {...note} />
  const { rerender } = render(field({ hint: 'Wpisz jeszcze 9 znaków' }))
  rerender(field({ hint: 'Wpisz jeszcze 8 znaków' }))
  expect(fakeAnnounce.said).toEqual([])
  rerender(field({ error: 'Podaj tytuł' }))
  rerender(field({ error: 'Podaj tytuł' }))
  expect(fakeAnnounce.said).toEqual(['Podaj tytuł'])
})

test('limits the font scale: 2 for body text and input, 1.35 for titles and buttons', () => {
  render(
    <>
      <Text>Opis</Text>
      <Text variant="title">Tytuł</Text>
      <Button title="Zapisz" onPress={() => {}} />
      <TextField label="Notatka" value="Notatka" />
    </>,
  )
  const shown = [...['Opis', 'Tytuł', 'Zapisz'].map(text => screen.getByText(text)), screen.getByLabelText('Notatka')]
  expect(shown.map(({ props }) => props.maxFontSizeMultiplier as number)).toEqual([2, 1.35, 1.35, 2])
})
