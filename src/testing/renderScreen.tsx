import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { type ReactElement } from 'react'

import { queryClient } from '@/core/query'
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { OverlayHost } from '@/ui'

// What one test was told by the service is nothing to the next.
beforeEach(() => queryClient.clear())

// Short words for tests that use a screen as a user would, with fake timers.

/** Together with the sheets and dialogs that it opens. */
export const renderScreen = (element: ReactElement) => render(<OverlayHost>{element}</OverlayHost>)

/** Lets time pass; with 0 only what is due at once happens. */
export const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

/** `field` is the label of a text field. */
export const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text)

export async function press(button: string) {
  fireEvent.press(screen.getByRole('button', { name: button }))
  await wait(0)
}

const pathOf = ({ url }: RecordedRequest) => new URL(url).pathname

/** A promise makes the screen wait. */
export type Replies = Record<string, Reply | Promise<Reply>>

/** Answers by path; what is missing can't be reached. The record may be changed while the test runs. */
export function fakeResponses(replies: Replies) {
  fakeHttp.answer = request => replies[pathOf(request)] ?? 'offline'
}

/** The bodies that were sent to a path. */
export const requestBodies = (path: string): unknown[] =>
  fakeHttp.requests.filter(request => pathOf(request) === path).map(({ body }) => JSON.parse(body ?? 'null'))
