import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'

import { Button } from './Button'
import { OverlayHost } from './layers/OverlayHost'
import { Sheet } from './layers/Sheet'
import { lazyWithPreload } from './lazyWithPreload'
import { Text } from './Text'

const settle = () => act(async () => {})

test('loads a page once, and again only on a retry after a failure', async () => {
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(({ title }: { title: string }) => <Text>{title}</Text>)
  const Page = lazyWithPreload<{ title: string }>(load)
  const app = (title: string) => (
    <View>
      <Page key={title} title={title} />
    </View>
  )
  render(app('Willa'))
  await settle()
  fireEvent.press(screen.getByRole('button', { name: 'Spróbuj ponownie' }))
  await settle()
  expect(screen.getByText('Willa')).toBeOnTheScreen()
  // Once loaded, the page renders at once.
  screen.rerender(app('Dom'))
  expect(screen.getByText('Dom')).toBeOnTheScreen()
  expect(load).toHaveBeenCalledTimes(2)
})

test('loads a sheet when it opens, and lets the user close it meanwhile', async () => {
  type Props = { visible: boolean; onClose: () => void }
  let arrive = (_piece: (props: Props) => ReactNode) => {}
  const load = jest.fn(() => new Promise<(props: Props) => ReactNode>(resolve => (arrive = resolve)))
  const Calibration = lazyWithPreload(load)
  const onClose = jest.fn()
  const page = (visible: boolean) => (
    <OverlayHost>
      <Calibration visible={visible} onClose={onClose} />
    </OverlayHost>
  )
  render(page(false))
  expect(load).not.toHaveBeenCalled()
  screen.rerender(page(true))
  fireEvent.press(screen.getByRole('button', { name: 'Zamknij' }))
  expect(onClose).toHaveBeenCalledTimes(1)
  arrive(({ visible, ...sheet }) => (
    <Sheet isOpen={visible} {...sheet}>
      <Text>Kawalerka</Text>
    </Sheet>
  ))
  await settle()
  expect(screen.getByText('Kawalerka')).toBeOnTheScreen()
})

test('a sheet that failed to load can be closed, and loads again when reopened', async () => {
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(() => <Text>Kawalerka</Text>)
  const Calibration = lazyWithPreload<{ visible: boolean; onClose: () => void }>(load)
  function Page() {
    const [isOpen, setIsOpen] = useState(false)
    return (
      <OverlayHost>
        <Button title="Kalibruj" onPress={() => setIsOpen(true)} />
        <Calibration visible={isOpen} onClose={() => setIsOpen(false)} />
      </OverlayHost>
    )
  }
  render(<Page />)
  const open = async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Kalibruj' }))
    await settle()
  }
  await open()
  fireEvent.press(screen.getAllByRole('button', { name: 'Zamknij' }).at(-1)!)
  await open()
  expect(screen.getByText('Kawalerka')).toBeOnTheScreen()
})
