import { create } from 'zustand'

import { type Failure, isUnanswered, type Result } from '@/core/api'
import {
  currentSession,
  type QueryTiming,
  shareListIfSame,
  signedOut,
  userQueryCache,
  type UserSession,
  useUserQuery,
} from '@/core/query'
import { asRecord, readId } from '@/core/read'
import { savedRecord } from '@/core/saved'
import { onUserChange } from '@/core/session'
import { parseJson } from '@/core/values'
import { appState } from '@/platform/appState'
import { storage } from '@/platform/storage'

type Ids = readonly number[]
/** Changes that the service hasn't answered yet, by user and id: true adds the id, false removes it. */
type Pending = Readonly<Record<string, Readonly<Record<string, boolean>>>>

type IdListOptions<Answer> = {
  /** Storage key of the list. */
  keyOf: (user: number | string) => string
  /** Storage key of the pending changes of all users. */
  pendingKey: string
  load: (session: UserSession, signal: AbortSignal) => Promise<Result<Answer>>
  send: (id: number, isIn: boolean, session: UserSession) => Promise<Result>
  /** Failures that undo a change. After others it is sent again. */
  isRefusal: (failure: Failure) => boolean
  /** Saves the list on the device after each load, too, and not only after the user's changes. */
  savesAnswers?: boolean
}

const GUEST = 'guest'
/** Pending changes are sent again at this interval. */
const RETRY_MS = 10_000

/** A list of ids that the user changes and the service keeps. Changes show at once. */
export function createIdList<Answer extends { ids: Ids }>(options: IdListOptions<Answer>) {
  const { keyOf, pendingKey, load, send, isRefusal, savesAnswers } = options
  const useList = create<{ ids: Ids; pending: Pending }>(() => ({ ids: [], pending: {} }))
  const { getState, setState } = useList
  const currentUser = () => currentSession()?.userId ?? GUEST

  const show = (ids: Ids) => setState({ ids: shareListIfSame(getState().ids, ids) })
  const save = () => void storage.set(keyOf(currentUser()), JSON.stringify(getState().ids))
  const change = (id: number, isIn: boolean) => {
    show(applyChange(getState().ids, id, isIn))
    save()
  }

  /** Reads what the device has stored, perhaps in another browser tab. */
  async function restore(): Promise<void> {
    const user = currentUser()
    const { pending } = getState()
    const [stored, list] = await Promise.all([savedPending.get(), storage.get(keyOf(user))])
    if (user !== currentUser()) return
    // Changed while it was being read.
    if (pending !== getState().pending) return restore()
    setState({ pending: stored })
    show(applyChanges(readIds(parseJson(list)), stored[user]))
  }

  /** Updates the stored record instead of replacing it, because another browser tab may have added to it. */
  const savedPending = savedRecord(pendingKey, (stored): Pending => asRecord(stored) as Pending)
  function changePending(how: (pending: Pending) => Pending) {
    setState(({ pending }) => ({ pending: how(pending) }))
    void savedPending.change(how)
  }

  /** Requests run one after the other, because a list from before a change would undo it. */
  let lastCall: Promise<unknown> = restore()
  function inTurn<Value>(call: () => Promise<Value>): Promise<Value> {
    const answer = lastCall.then(call)
    lastCall = answer
    return answer
  }

  const sendPending = (id: number, session: UserSession, isFinal = isRefusal) =>
    inTurn(async (): Promise<Result> => {
      const { userId } = session
      const isIn = getState().pending[userId]?.[id]
      if (isIn === undefined) return { ok: true, value: null }
      const answer = await send(id, isIn, session)
      if (answer.ok || isFinal(answer)) {
        changePending(pending => {
          const { [id]: latest, ...others } = pending[userId] ?? {}
          return latest === isIn ? { ...pending, [userId]: others } : pending
        })
      }
      return answer
    })

  async function sync(session: UserSession, signal: AbortSignal): Promise<Result<Answer>> {
    // At the start of the app, the lists are still being read.
    await lastCall
    const { userId } = session
    for (const id of Object.keys(getState().pending[userId] ?? {})) {
      const answer = await sendPending(Number(id), session)
      if (!answer.ok && (answer.kind === 'signedOut' || isUnanswered(answer))) break
    }
    const answer = await inTurn(() => load(session, signal))
    if (answer.ok && userId === currentUser()) {
      show(applyChanges(answer.value.ids, getState().pending[userId]))
      if (savesAnswers) save()
    }
    return answer
  }

  onUserChange(userId => {
    if (userId !== null) changePending(pending => moveGuestChanges(pending, userId))
    show([])
    lastCall = Promise.all([lastCall, restore()])
  })
  // A guest may have changed the list in another browser tab.
  appState.onChange(() => void (currentUser() === GUEST && restore()))

  const reload = () => userQueryCache(pendingKey).invalidate()
  const hasPending = () => Object.keys(getState().pending[currentUser()] ?? {}).length > 0

  return {
    reload,
    useList: <Value>(read: (ids: Ids) => Value): Value => useList(({ ids }) => read(ids)),
    /** Sends pending changes, then loads the service's list. Returns only its data, so that polls don't re-render. */
    useSync: (timing?: QueryTiming): Answer | undefined =>
      useUserQuery({
        key: [pendingKey],
        load: sync,
        // With a rejected token, each retry would ask for the password again.
        refetchInterval: (_, failure) => failure?.kind !== 'signedOut' && hasPending() && RETRY_MS,
        ...timing,
      }).data,
    has: (id: number) => getState().ids.includes(id),
    /** Adds or removes an id. `isFinal` replaces `isRefusal`. */
    put: async (id: number, isIn: boolean, isFinal = isRefusal): Promise<Result> => {
      const session = currentSession()
      const user = currentUser()
      const wasIn = getState().ids.includes(id)
      changePending(pending => ({ ...pending, [user]: { ...pending[user], [id]: isIn } }))
      change(id, isIn)
      const answer = session ? await sendPending(id, session, isFinal) : signedOut
      if (answer.ok) return answer
      if (user === currentUser() && isFinal(answer)) change(id, wasIn)
      void reload()
      return answer
    },
  }
}

/** The valid ids in the list, in their order and without duplicates. */
export const readIds = (list: unknown): Ids =>
  Array.isArray(list) ? [...new Set(list.map(readId).filter(id => id !== null))] : []

const applyChange = (ids: Ids, id: number, isIn: boolean): Ids =>
  isIn === ids.includes(id) ? ids : isIn ? [...ids, id] : ids.filter(other => other !== id)

const applyChanges = (ids: Ids, changes: Pending[string] = {}): Ids =>
  Object.entries(changes).reduce((ids, [id, isIn]) => applyChange(ids, Number(id), isIn), ids)

/** A guest's additions go along into the account. They are newer than its own pending changes. */
function moveGuestChanges({ [GUEST]: ofGuest = {}, ...others }: Pending, userId: number): Pending {
  const added = Object.fromEntries(Object.entries(ofGuest).filter(([, isIn]) => isIn))
  return { ...others, [userId]: { ...others[userId], ...added } }
}
