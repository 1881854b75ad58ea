import { type App, startApp } from './harness'

/** Starts one app for all tests of a file. A test fails if a page logs an error that it didn't expect. */
export function useApp() {
  const handle = {} as App & { expectErrors: (pattern: RegExp) => void }
  let expected: RegExp[] = []

  beforeAll(async () => {
    Object.assign(handle, await startApp({ hasLongAnimations: false }), {
      expectErrors: (pattern: RegExp) => expected.push(pattern),
    })
  }, 60_000)

  afterEach(async () => {
    await handle.closePages()
    const errors = handle.takeErrors().filter(error => !expected.some(pattern => pattern.test(error)))
    expected = []
    expect(errors).toEqual([])
  })

  afterAll(() => handle.close())

  return handle
}

// For slow machines. Waits inside the tests time out much earlier.
jest.setTimeout(120_000)
