import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { Text } from '@/ui'

import { ErrorBoundary } from './ErrorBoundary'
import { lazyPage } from './lazyPage'

test('a page whose code could not be loaded is loaded again on request, and then only once', async () => {
  jest.spyOn(console, 'error').mockImplementation()
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(({ title }: { title: string }) => <Text>{title}</Text>)
  const Page = lazyPage<{ title: string }>(load)
  const app = (title: string) => (
    <ErrorBoundary onLeave={() => {}}>
      <Page key={title} title={title} />
    </ErrorBoundary>
  )
  render(app('Willa'))
  await act(async () => {})
  fireEvent.press(screen.getByText('Spróbuj ponownie'))
  await act(async () => {})
  expect(screen.getByText('Willa')).toBeTruthy()
  screen.rerender(app('Dom'))
  expect(screen.getByText('Dom')).toBeTruthy()
  expect(load).toHaveBeenCalledTimes(2)
})
