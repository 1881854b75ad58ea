import { type NetworkFault } from '../lib/device'
import { PASSWORD } from '../lib/service'
import { type Outcome, outcomeOf } from './app'
import { newAddress, newName, newPhone, type Person } from './people'
import { type Tab, type World } from './world'

export type Act = Parameters<ReturnType<typeof makeActs>['begin']>[0]

/** Actions of the users. What the app reports as done must be done, and what has failed must succeed later. */
export function makeActs({ service, people, tabs, demand, open, signIn, present, recordSignOut, isSignedIn }: World) {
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
  async function insist(what: string, { device }: Tab, act: () => Promise<Outcome>, canBe = () => true) {
    const isAlone = watchOthers()
    const outcome = await act()
    if (outcome !== false || !isAlone()) return outcome
    device.fates = []
    const isPossible = canBe()
    const second = await act()
    demand(second !== false || !isPossible || !isAlone(), `${what} fails again without network faults`)
    return second
  }

  type Me = NonNullable<ReturnType<typeof present>>
  const asUser = (act: (tab: Tab, me: Me) => Promise<unknown>) => async (tab: Tab) => {
    const me = present(tab)
    if (me) await act(tab, me)
  }

  const acts = {
    signIn: (tab: Tab, who: Person) => {
      const tryAll = async () => {
        for (const password of [...passwords[who]!]) {
          const isIn = await signIn(tab, store => store.login(addressOf(who), password))
          if (isIn !== false) return isIn
        }
        return false
      }
      return insist(`the sign-in of user ${who}`, tab, tryAll, () => accountOf(who) !== undefined)
    },

    signInWrongly: async (tab: Tab, who: Person) => {
      const isIn = await signIn(tab, store => store.login(addressOf(who), 'zgaduję'))
      demand(!isIn, `user ${who} signs in with a wrong password`)
    },

    signInByPasskey: (tab: Tab, who: Person) => {
      const ask = () => signIn(tab, store => store.loginWithPasskey(addressOf(who)))
      return insist(`the passkey sign-in of user ${who}`, tab, ask, () => hasPasskey(accountOf(who)?.id))
    },

    register: async (tab: Tab, who: Person) => {
      if (accountOf(who)) return
      passwords[who] = [PASSWORD]
      const address = addressOf(who)
      let name = newName(who)
      const isDone = await insist(`the registration of user ${who}`, tab, () => {
        // Corrected before each retry.
        name = newName(who)
        return tab.app.useAuthStore.getState().register(address, PASSWORD, ...name, newPhone(who), 'PRIVATE')
      })
      if (isDone)
        demand(
          hasHeld('name', name.join(' ')),
          `the registration of user ${who} succeeded, but didn't store the name typed last`,
        )
    },

    signOut: async (tab: Tab) => {
      recordSignOut(present(tab)?.id)
      await tab.app.useAuthStore.getState().logout()
    },

    changeName: asUser(async (tab, { who }) => {
      const [firstName, lastName] = newName(who)
      const { updateProfileBasics } = tab.app.useAuthStore.getState()
      const save = async () => outcomeOf(await updateProfileBasics({ firstName, lastName }))
      const canBe = () => !accountOf(who)?.nameLocked && isSignedIn(tab, who)
      if (await insist(`the name change of user ${who}`, tab, save, canBe))
        demand(
          hasHeld('name', `${firstName} ${lastName}`),
          `the name change of user ${who} succeeded, but wasn't stored`,
        )
    }),

    changePhone: asUser(async (tab, { who }) => {
      const phone = newPhone(who)
      const save = async () => outcomeOf(await tab.app.useAuthStore.getState().updateProfileBasics({ phone }))
      const canBe = () => !accountOf(who)?.phoneVerifiedAt && isSignedIn(tab, who)
      if (await insist(`the phone change of user ${who}`, tab, save, canBe))
        demand(hasHeld('phone', phone), `the phone change of user ${who} succeeded, but wasn't stored`)
    }),

    changeEmail: asUser(async (tab, { id, who }) => {
      const address = newAddress(who)
      // Another request for a code would make this one invalid.
      const isAlone = watchOthers()
      const { requestProfileEmailChange, confirmProfileEmailChange } = tab.app.useAuthStore.getState()
      const canBe = () => isAlone() && isSignedIn(tab, who)
      const ask = async () => outcomeOf(await requestProfileEmailChange(address))
      if (!(await insist(`the request for an email change of user ${who}`, tab, ask, canBe))) return
      if (present(tab)?.id !== id) return
      const confirm = async () => outcomeOf(await confirmProfileEmailChange(address, codeTo(address)))
      if (await insist(`the confirmation of the new email address of user ${who}`, tab, confirm, canBe))
        demand(hasHeld('email', address), `the email change of user ${who} succeeded, but wasn't stored`)
    }),

    addPasskey: asUser(async (tab, { id, email, token, who }) => {
      const { register, fetchHasPasskey } = tab.app.PasskeyService
      const add = async () =>
        (await register(token, String(id), email)) || ((await fetchHasPasskey(token, String(id))) ?? false)
      if (await insist(`the passkey registration of user ${who}`, tab, add, () => isSignedIn(tab, who)))
        demand(hasHadPasskey(id), `the passkey registration of user ${who} succeeded, but wasn't stored`)
    }),

    /** Sets a new password with a code from an email. */
    resetPassword: async (tab: Tab, who: Person) => {
      const address = addressOf(who)
      const isAlone = watchOthers()
      const canBe = () => isAlone() && accountOf(who)?.email === address
      const { requestPasswordReset, resetPassword } = tab.app.account
      const ask = async () => outcomeOf(await requestPasswordReset(address))
      if (!(await insist(`the request for a password reset of user ${who}`, tab, ask, canBe))) return
      const code = codeTo(address)
      const password = newName(who).join('')
      passwords[who]!.unshift(password)
      const set = async () => outcomeOf(await resetPassword(address, code, password))
      const isDone = await insist(`the password reset of user ${who}`, tab, set, canBe)
      if (isDone && isAlone()) passwords[who] = [password]
    },

    deleteAccount: asUser(async (tab, { id, who }) => {
      const tryAll = async () => {
        for (const password of passwords[who]!) {
          // A user who has signed in meanwhile may have the same password.
          if (present(tab)?.id !== id) return undefined
          const outcome = outcomeOf(await tab.app.useAuthStore.getState().deleteAccount(password))
          if (outcome !== false) return outcome
        }
        return false
      }
      if (!(await insist(`the account deletion of user ${who}`, tab, tryAll, () => isSignedIn(tab, who)))) return
      demand(
        !service.db.one('SELECT 1 FROM users WHERE id = ?', id),
        `the account deletion of user ${who} succeeded, but the account still exists`,
      )
      recordSignOut(id)
    }),

    endTheApp: async ({ index }: Tab) => {
      // The old app's actions never end.
      for (const work of running) if (work.index === index && work.work) running.delete(work)
      await open(tabs[index]!)
    },

    endSessionsElsewhere: asUser(async (_tab, { id }) => service.db.run('DELETE FROM tokens WHERE userId = ?', id)),
  }

  return {
    begin: (act: keyof typeof acts, index: number, who: Person, fates: readonly NetworkFault[] = []) => {
      const tab = tabs[index]!
      tab.device.fates = [...fates]
      begun += 1
      const entry: { index: number; work?: Promise<unknown> } = { index }
      running.add(entry)
      // A copy keeps the app that runs now: an action of an app that has ended must not go on in the next one.
      entry.work = acts[act]({ ...tab }, who).finally(() => running.delete(entry))
      return entry.work
    },
    allDone: () => Promise.all([...running].map(({ work }) => work)),
  }
}
