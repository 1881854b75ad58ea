import { fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'

import { Text } from '../Text'
import { completeCode } from './codeBoxes'
import { CodeField } from './CodeField'

function Page() {
  const [boxes, setBoxes] = useState(['', '', '', ''])
  return (
    <>
      <CodeField label="Kod" boxes={boxes} onChange={setBoxes} />
      <Text testID="code">{`${boxes.join('|')} ${completeCode(boxes) ?? 'incomplete'}`}</Text>
    </>
  )
}

test.each([
  [
    'digits one by one',
    [
      [1, '1'],
      [2, '2'],
      [3, '3'],
      [4, '4'],
    ],
    '1|2|3|4 1234',
  ],
  ['a pasted code', [[1, '4821']], '4|8|2|1 4821'],
  ['a pasted text of another length', [[2, 'kod 56']], '|56|| incomplete'],
  [
    'two digits in one box as an incomplete code',
    [
      [1, '4821'],
      [3, '27'],
    ],
    '4|8|27|1 incomplete',
  ],
  [
    'digits typed before the focus has moved on',
    [
      [1, '4'],
      [1, '48'],
      [2, '82'],
      [4, '1'],
    ],
    '4|8|2|1 4821',
  ],
] as const)('takes %s', (_, edits, expected) => {
  render(<Page />)
  edits.forEach(([box, text]) => fireEvent.changeText(screen.getByLabelText(`Kod ${box}`), text))
  expect(screen.getByTestId('code')).toHaveTextContent(expected)
})
