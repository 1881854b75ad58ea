import { createStore } from 'zustand'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeBrowserTabs } from '@/platform/browserTabs/fake'

import { createUnfinishedWork } from './unfinishedWork'

const PAGE = 'note 7'
const onEnd = jest.fn()
const notes = createUnfinishedWork<{ typed: string; isSaving: boolean }>({
  isUnsaved: ({ typed }) => typed !== '',
  onEnd,
})

/** Types a note, saves it and leaves the page before the response. */
function leaveWhileSaving(meanwhile = () => {}) {
  onEnd.mockClear()
  const work = createStore(() => ({ typed: 'Klucze', isSaving: false }))
  const leave = notes.open(PAGE, work)
  let answer = (_typed: string) => {}
  const saving = notes.save(
    PAGE,
    work,
    () =>
      new Promise<void>(resolve => {
        answer = typed => {
          work.setState({ typed })
          resolve()
        }
      }),
  )
  meanwhile()
  leave()
  expect(notes.find(PAGE)).toBe(work)
  return { work, end: (typed: string) => (answer(typed), saving) }
}

test('restores the work of a page that was left during a save, even while the save is running', async () => {
  const { work, end } = leaveWhileSaving()
  expect(fakeBrowserTabs.reasonsToAsk).toBe(1)
  const leaveAgain = notes.open(PAGE, work)
  expect(work.getState().isSaving).toBe(true)
  leaveAgain()
  await end('Klucze')
  expect(notes.find(PAGE)?.getState()).toEqual({ typed: 'Klucze', isSaving: false })
  expect(onEnd).not.toHaveBeenCalled()

  // Leaving the page without a save discards the work.
  notes.open(PAGE, work)()
  expect(notes.find(PAGE)).toBeUndefined()
  expect(onEnd).toHaveBeenCalledTimes(1)
  expect(fakeBrowserTabs.reasonsToAsk).toBe(0)
})

test('discards the work once its save has succeeded', async () => {
  const { end } = leaveWhileSaving()
  await end('')
  expect(notes.find(PAGE)).toBeUndefined()
  expect(onEnd).toHaveBeenCalledTimes(1)
  expect(fakeBrowserTabs.reasonsToAsk).toBe(0)
})

test("doesn't warn before the browser tab closes once the user has signed out", async () => {
  const signIn = () => useAuthStore.setState({ user: normalizeUser({ id: 1 }), token: 'token' })
  const signOut = () => useAuthStore.setState({ user: null, token: null })
  signIn()
  leaveWhileSaving(signOut)
  expect(fakeBrowserTabs.reasonsToAsk).toBe(0)

  signIn()
  leaveWhileSaving()
  signOut()
  expect(fakeBrowserTabs.reasonsToAsk).toBe(0)
})
