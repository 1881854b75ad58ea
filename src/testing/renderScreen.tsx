import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { type ReactElement } from 'react'

import { queryClient } from '@/core/query'
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { OverlayHost } from '@/ui'

// Cached responses of one test must not reach the next one.
beforeEach(() => queryClient.clear())

// Helpers for tests that use a screen as a user would, with fake timers.

/** Renders a screen with the sheets and dialogs that it opens. */
export const renderScreen = (element: ReactElement) => render(<OverlayHost>{element}</OverlayHost>)

/** Advances the fake timers by `ms`. With 0, only those that are due now run. */
export const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

/** `field` is the label of a text field. */
export const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text)

export async function press(button: string) {
  fireEvent.press(screen.getByRole('button', { name: button }))
  await wait(0)
}

const pathOf = ({ url }: RecordedRequest) => new URL(url).pathname

/** Responses by path. A promise keeps the screen waiting. */
export type Replies = Record<string, Reply | Promise<Reply>>

/** Mocks responses by path. Other paths are offline. The record may be changed while the test runs. */
export function fakeResponses(replies: Replies) {
  fakeHttp.answer = request => replies[pathOf(request)] ?? 'offline'
}

/** Returns the bodies of all requests to a path. */
export const requestBodies = (path: string): unknown[] =>
  fakeHttp.requests.filter(request => pathOf(request) === path).map(({ body }) => JSON.parse(body ?? 'null'))
