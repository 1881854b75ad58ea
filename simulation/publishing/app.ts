/** Loads the modules that publishing needs. */
export async function load() {
  // These modules are loaded when `load` is called, not along with this one, so the caller decides
  // when their stores come into being.
  const { useAuthStore } = await import('@/core/session')
  const dialogs = await import('@/core/dialog')
  const { browserTabs } = await import('@/platform/browserTabs/fake')
  const { useOfferStore } = await import('@/features/add-offer/draft/store')
  const { publishOffer } = await import('@/features/add-offer/publish/publish')
  const { usePublishing } = await import('@/features/add-offer/publish/publishingStore')
  const { withdrawInterrupted } = await import('@/features/add-offer/publish/withdrawInterrupted')
  return {
    session: useAuthStore,
    dialogs,
    tabs: browserTabs,
    drafts: useOfferStore,
    publishOffer,
    usePublishing,
    withdrawInterrupted,
  }
}

export type App = Awaited<ReturnType<typeof load>>
