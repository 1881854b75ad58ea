import { createHash } from 'node:crypto'

import { type Device } from '../lib/device'
import { startService } from '../lib/service'
import { makeTabs } from '../lib/tabs'
import { type App, loadApp, type Outcome, refusedWith } from './app'
import { makeKeyring } from './keyring'
import { makePeople, type Person, personIn } from './people'

export interface Tab {
  index: number
  device: Device
  app: App
  /** The `turn` at which each running sign-in began. */
  signIns: Set<number>
}

export type World = Awaited<ReturnType<typeof makeWorld>>
type SessionState = ReturnType<App['useAuthStore']['getState']>

/** Three people sign in and out in two tabs of one browser. `faults` lists what must never happen. */
export async function makeWorld() {
  const service = await startService()
  const people = makePeople(service)
  const keyring = makeKeyring()
  const tabs = makeTabs(service, 2).map((device, index): Tab => ({
    index,
    device,
    app: undefined as unknown as App,
    signIns: new Set(),
  }))

  const faults: string[] = []
  const demand = (isSo: boolean, fault: string) => void (isSo || faults.push(fault))

  /** Counts sign-ins, sign-outs and changes of the user. */
  let turn = 0
  /** The latest user, and the `turn` of that change. Null after a sign-out. */
  let last = { userId: null as number | null, turn }
  const recordLast = (userId: number | null) => void (last = { userId, turn: (turn += 1) })

  /** Starts the app in the tab, and ends the one that ran there. */
  async function open(tab: Tab) {
    tab.signIns.clear()
    const app = await tab.device.open(loadApp)
    tab.app = app
    const passkeys = keyring(code => new app.PasskeyFailure(code))
    Object.assign(app.passkeys, passkeys)
    app.useAuthStore.subscribe(({ user }) => {
      if (tab.app !== app || !user || user.id === last.userId) return
      const isWanted = tabs.some(({ signIns }) => [...signIns].some(since => since > last.turn))
      demand(isWanted, `${user.email} is signed in, but no sign-in has begun since the last change of the user`)
      recordLast(user.id)
    })
    app.syncAcrossTabs()
    await app.useAuthStore.getState().restoreSession()
  }

  async function signIn({ app, signIns }: Tab, ask: (store: SessionState) => Promise<boolean>): Promise<Outcome> {
    const since = (turn += 1)
    signIns.add(since)
    const isIn = await ask(app.useAuthStore.getState())
    signIns.delete(since)
    return isIn || refusedWith(app.useAuthStore.getState().error)
  }

  const ownerOf = (token: string) => {
    const hash = createHash('sha256').update(token).digest('hex')
    return service.db.one<{ userId: number }>('SELECT userId FROM tokens WHERE hash = ?', hash)?.userId
  }

  /** The user who is signed in, or null. */
  const present = ({ app }: Tab) => {
    const { user, token } = app.useAuthStore.getState()
    return user && token ? { id: user.id, email: user.email ?? '', token, who: personIn(user.email) } : null
  }

  return {
    service,
    people,
    tabs,
    faults,
    demand,
    open,
    signIn,
    present,
    recordSignOut: (userId?: number) => {
      if (last.userId === userId) recordLast(null)
    },
    isSignedIn: (tab: Tab, who: Person) => {
      const me = present(tab)
      return me?.who === who && ownerOf(me.token) === me.id
    },
    /** No tab shows or sends anything in the name of another user. */
    look: () => {
      for (const { app } of tabs) {
        const { user, token } = app.useAuthStore.getState()
        demand(!user === !token, 'a tab has a user without a token, or a token without a user')
        if (!user || !token) continue
        demand(
          personIn(user.name) === personIn(user.email),
          `${user.email} sees the name "${user.name}" of another user`,
        )
        demand([user.id, undefined].includes(ownerOf(token)), `${user.email} has the token of user ${ownerOf(token)}`)
      }
    },
    /** Call it when no action is running: both tabs must have the latest user. */
    lookAtRest: () => {
      const there = tabs.map(tab => present(tab)?.id ?? null)
      demand(
        new Set([...there, last.userId]).size === 1,
        `the tabs have the users ${there}, but the latest one is ${last.userId}`,
      )
      for (const mixUp of people.mixUps()) faults.push(`an account has another user's data: ${JSON.stringify(mixUp)}`)
    },
  }
}
