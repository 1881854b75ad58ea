import { type NetworkFault } from '../lib/device'
import { PASSWORD } from '../lib/service'
import { type Outcome, outcomeOf } from './app'
import { newAddress, newName, newPhone, type Person } from './people'
import { type Window, type World } from './world'

export type Act = Parameters<ReturnType<typeof makeActs>['begin']>[0]

/** Actions of the users. What the app reports as done must be done, and what has failed must succeed later. */
export function makeActs({ service, people, windows, demand, open, signIn, present, noteSignOut, isSignedIn }: World) {
  const { accountOf, addressOf, passwords, codeTo, hasHeld, hasPasskey, hasHadPasskey } = people
  const running = new Set<{ index: number; work?: Promise<unknown> }>()
  let begun = 0

  /** Call it before an `await`. The returned function tells whether no other action has run since. */
  function watchOthers() {
    const before = begun
    const isAlone = running.size === 1
    return () => isAlone && begun === before
  }

  /** Repeats a failed action without network faults. The second try must succeed if `canBe` says that it can. */
  async function insist(what: string, { device }: Window, act: () => Promise<Outcome>, canBe = () => true) {
    const isAlone = watchOthers()
    const outcome = await act()
    if (outcome !== false || !isAlone()) return outcome
    device.fates = []
    const isPossible = canBe()
    const second = await act()
    demand(second !== false || !isPossible || !isAlone(), `${what} fails again`)
    return second
  }

  type Me = NonNullable<ReturnType<typeof present>>
  const asUser = (act: (window: Window, me: Me) => Promise<unknown>) => async (window: Window) => {
    const me = present(window)
    if (me) await act(window, me)
  }

  const acts = {
    signIn: (window: Window, who: Person) => {
      const tryAll = async () => {
        for (const password of [...passwords[who]!]) {
          const isIn = await signIn(window, store => store.login(addressOf(who), password))
          if (isIn !== false) return isIn
        }
        return false
      }
      return insist(`the sign-in of ${who}`, window, tryAll, () => accountOf(who) !== undefined)
    },

    signInWrongly: async (window: Window, who: Person) => {
      const isIn = await signIn(window, store => store.login(addressOf(who), 'zgaduję'))
      demand(!isIn, `${who} gets in with a wrong password`)
    },

    signInByPasskey: (window: Window, who: Person) => {
      const ask = () => signIn(window, store => store.loginWithPasskey(addressOf(who)))
      return insist(`the sign-in of ${who} by passkey`, window, ask, () => hasPasskey(accountOf(who)?.id))
    },

    register: async (window: Window, who: Person) => {
      if (accountOf(who)) return
      passwords[who] = [PASSWORD]
      const address = addressOf(who)
      const phone = newPhone(who)
      const isDone = await insist(`the registration of ${who}`, window, async () => {
        const { register, unansweredEmail } = window.app.useAuthStore.getState()
        const isThere = unansweredEmail === address && (await signIn(window, store => store.login(address, PASSWORD)))
        return isThere || register(address, PASSWORD, ...newName(who), phone, 'PRIVATE')
      })
      if (isDone) demand(hasHeld('email', address), `${who} has no account`)
    },

    signOut: async (window: Window) => {
      noteSignOut(present(window)?.id)
      await window.app.useAuthStore.getState().logout()
    },

    changeName: asUser(async (window, { who }) => {
      const [firstName, lastName] = newName(who)
      const { updateProfileBasics } = window.app.useAuthStore.getState()
      const save = async () => outcomeOf(await updateProfileBasics({ firstName, lastName }))
      const canBe = () => !accountOf(who)?.nameLocked && isSignedIn(window, who)
      if (await insist(`the new name of ${who}`, window, save, canBe))
        demand(hasHeld('name', `${firstName} ${lastName}`), `${who} has no new name`)
    }),

    changePhone: asUser(async (window, { who }) => {
      const phone = newPhone(who)
      const save = async () => outcomeOf(await window.app.useAuthStore.getState().updateProfileBasics({ phone }))
      const canBe = () => !accountOf(who)?.phoneVerifiedAt && isSignedIn(window, who)
      if (await insist(`the new number of ${who}`, window, save, canBe))
        demand(hasHeld('phone', phone), `${who} has no new number`)
    }),

    changeEmail: asUser(async (window, { id, who }) => {
      const address = newAddress(who)
      // Another request for a code would make this one invalid.
      const isAlone = watchOthers()
      const { requestProfileEmailChange, confirmProfileEmailChange } = window.app.useAuthStore.getState()
      const canBe = () => isAlone() && isSignedIn(window, who)
      const ask = async () => outcomeOf(await requestProfileEmailChange(address))
      if (!(await insist(`the code for the new address of ${who}`, window, ask, canBe))) return
      if (present(window)?.id !== id) return
      const confirm = async () => outcomeOf(await confirmProfileEmailChange(address, codeTo(address)))
      if (await insist(`the new address of ${who}`, window, confirm, canBe))
        demand(hasHeld('email', address), `${who} has no new address`)
    }),

    addPasskey: asUser(async (window, { id, email, token, who }) => {
      const { register, fetchHasPasskey } = window.app.PasskeyService
      const add = async () =>
        (await register(token, String(id), email)) || ((await fetchHasPasskey(token, String(id))) ?? false)
      if (await insist(`a passkey for ${who}`, window, add, () => isSignedIn(window, who)))
        demand(hasHadPasskey(id), `${who} has no passkey`)
    }),

    /** Sets a new password with a code from an email. */
    resetPassword: async (window: Window, who: Person) => {
      const address = addressOf(who)
      const isAlone = watchOthers()
      const canBe = () => isAlone() && accountOf(who)?.email === address
      const { requestPasswordReset, resetPassword } = window.app.account
      const ask = async () => outcomeOf(await requestPasswordReset(address))
      if (!(await insist(`a code for ${who}`, window, ask, canBe))) return
      const code = codeTo(address)
      const password = newName(who).join('')
      passwords[who]!.unshift(password)
      const set = async () => outcomeOf(await resetPassword(address, code, password))
      const isDone = await insist(`the new password of ${who}`, window, set, canBe)
      if (isDone && isAlone()) passwords[who] = [password]
    },

    deleteAccount: asUser(async (window, { id, who }) => {
      const tryAll = async () => {
        for (const password of passwords[who]!) {
          // A user who has signed in meanwhile may have the same password.
          if (present(window)?.id !== id) return undefined
          const outcome = outcomeOf(await window.app.useAuthStore.getState().deleteAccount(password))
          if (outcome !== false) return outcome
        }
        return false
      }
      if (!(await insist(`the deletion of ${who}`, window, tryAll, () => isSignedIn(window, who)))) return
      demand(!service.db.one('SELECT 1 FROM users WHERE id = ?', id), `${who} was told that the account is gone`)
      noteSignOut(id)
    }),

    endTheApp: async ({ index }: Window) => {
      // The old app's actions never end.
      for (const work of running) if (work.index === index && work.work) running.delete(work)
      await open(windows[index]!)
    },

    endSessionsElsewhere: asUser(async (_window, { id }) => service.db.run('DELETE FROM tokens WHERE userId = ?', id)),
  }

  return {
    begin: (act: keyof typeof acts, index: number, who: Person, fates: readonly NetworkFault[] = []) => {
      const window = windows[index]!
      window.device.fates = [...fates]
      begun += 1
      const entry: { index: number; work?: Promise<unknown> } = { index }
      running.add(entry)
      // A copy keeps the app that runs now: an action of an app that has ended must not go on in the next one.
      entry.work = acts[act]({ ...window }, who).finally(() => running.delete(entry))
      return entry.work
    },
    allDone: () => Promise.all([...running].map(({ work }) => work)),
  }
}
