import { type App, startApp } from './harness'

/** One app for the tests of a file. A test fails when a page reported an error that it didn't expect. */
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

// Slow machines take their time; what hangs is given up much earlier, by the wait for it.
jest.setTimeout(120_000)
