/** What publishing uses of the app, of one running app. */
export async function load() {
  const { useAuthStore } = await import('@/core/session')
  const dialogs = await import('@/core/dialog')
  const { windows } = await import('@/platform/windows/standIn')
  const { useOfferStore } = await import('@/features/add-offer/draft/store')
  const { publishOffer } = await import('@/features/add-offer/publish/publish')
  const { usePublishing } = await import('@/features/add-offer/publish/run')
  const { withdrawBrokenOff } = await import('@/features/add-offer/publish/withdrawBrokenOff')
  return {
    session: useAuthStore,
    dialogs,
    windows,
    drafts: useOfferStore,
    publishOffer,
    usePublishing,
    withdrawBrokenOff,
  }
}

export type App = Awaited<ReturnType<typeof load>>
