/*
 * Drives the `Http` made by `makeHttp` without a network: a fake `XMLHttpRequest` is installed
 * before each test, its events are fired by hand, and fake timers move the clock. Starting a
 * request sets `FakeRequest.last`, through which the test then plays the server. Only the last
 * test mocks `fetch` instead.
 */
import { makeHttp } from './makeHttp'

class FakeRequest {
  static last: FakeRequest
  status = 200
  statusText = 'OK'
  responseText = ''
  onprogress?: () => void
  onload?: () => void
  open = jest.fn()
  setRequestHeader = jest.fn()
  send = jest.fn()
  abort = jest.fn()
  upload: { onprogress?: () => void } = {}

  constructor() {
    FakeRequest.last = this
  }

  receive(text: string) {
    // The text accumulates as in a real request, so `send` has to cut off what it already passed
    // on.
    this.responseText += text
    this.onprogress?.()
  }
}

const http = makeHttp({ openFile: async ({ uri }) => new Blob([uri]) })

beforeEach(() => {
  jest.useFakeTimers()
  Object.assign(globalThis, { XMLHttpRequest: FakeRequest })
})

test('passes each piece of a streamed response to onText exactly once', async () => {
  const onText = jest.fn()
  const answer = http.requestRaw('/stream', { method: 'POST', timeoutMs: 1000, onText })
  const request = FakeRequest.last
  request.receive('data: 1\n')
  // Progress without new text: the length is still 8, so `onText` must not be called.
  request.onprogress?.()
  request.receive('data: 2\n')
  // This text comes without a progress event; `onload` has to deliver it.
  request.responseText += 'end'
  request.onload?.()
  expect(await (await answer).text()).toBe('data: 1\ndata: 2\nend')
  expect(onText.mock.calls).toEqual([['data: 1\n'], ['data: 2\n'], ['end']])
})

test('requestRaw times out after timeoutMs even while data arrives', async () => {
  const answer = http.requestRaw('/stream', { timeoutMs: 1000, onText: () => {} })
  // Attached before the clock moves, so that the rejection finds a handler.
  const failure = expect(answer).rejects.toThrow('Request timed out')
  jest.advanceTimersByTime(999)
  FakeRequest.last.receive('data')
  expect(FakeRequest.last.abort).not.toHaveBeenCalled()
  jest.advanceTimersByTime(1)
  await failure
  expect(FakeRequest.last.abort).toHaveBeenCalled()
})

test('an upload times out only if it makes no progress', async () => {
  const answer = http.upload('/files', { parts: [], idleTimeoutMs: 1000 })
  const failure = expect(answer).rejects.toThrow('Request timed out')
  // Five steps of 900 ms make 4500 ms, far over the limit, but each progress event restarts the
  // timer.
  for (let second = 0; second < 5; second++) {
    await jest.advanceTimersByTimeAsync(900)
    FakeRequest.last.upload.onprogress!()
  }
  expect(FakeRequest.last.abort).not.toHaveBeenCalled()
  await jest.advanceTimersByTimeAsync(1000)
  await failure
  expect(FakeRequest.last.abort).toHaveBeenCalled()
})

test('fetch throws the same error for every lost connection, but keeps that of an aborted call', async () => {
  const fetching = jest.spyOn(globalThis, 'fetch')
  fetching.mockRejectedValueOnce(new Error('Load failed'))
  await expect(http.fetch('/')).rejects.toThrow('Network request failed')

  const controller = new AbortController()
  controller.abort()
  fetching.mockRejectedValueOnce(new Error('The operation was aborted.'))
  await expect(http.fetch('/', { signal: controller.signal })).rejects.toThrow('aborted')
})
