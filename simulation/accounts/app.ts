/** Loads the modules that a tab needs. */
export async function loadApp() {
  const { syncAcrossTabs, useAuthStore } = await import('@/core/session')
  const { PasskeyService } = await import('@/core/passkeys')
  const account = await import('@/features/account/accountApi')
  const { PasskeyFailure, passkeys } = await import('@/platform/passkeys/fake')
  return { syncAcrossTabs, useAuthStore, PasskeyService, account, PasskeyFailure, passkeys }
}

export type App = Awaited<ReturnType<typeof loadApp>>

/** Undefined if the service has refused the call because of its rate limit. */
export type Outcome = boolean | undefined

type Told = { ok: true } | { ok: false; error?: string; text?: string }

export const outcomeOf = (told: Told): Outcome => told.ok || refusedWith(told.error ?? told.text)
export const refusedWith = (text?: string | null): Outcome => (/zbyt wiele/i.test(text ?? '') ? undefined : false)
