// Of all the pieces of screens the editor's saving needs the dialogs. The others take longer to load than a way to walk.
jest.doMock('@/ui', () => ({ ...jest.requireActual<object>('@/core/dialog'), createPageContext: () => [] }))

/** What the editor's page uses of the app, of one running app. */
export async function load() {
  const { useAuthStore } = await import('@/core/session')
  const { photosStandIn } = await import('@/platform/photos/standIn')
  const { loadOffer, loadSaved } = await import('@/features/offer-tools/editor/loadOffer')
  const editors = await import('@/features/offer-tools/editor/editor')
  const { leftEditors } = await import('@/features/offer-tools/editor/leftEditors')
  const picking = await import('@/features/offer-tools/editor/pickPhotos')
  const { saveOffer } = await import('@/features/offer-tools/editor/saving/saveOffer')
  const { readCommission } = await import('@/features/offer-tools/editor/saving/settleForm')
  return {
    session: useAuthStore,
    photosStandIn,
    loadOffer,
    loadSaved,
    leftEditors,
    saveOffer,
    readCommission,
    ...editors,
    ...picking,
  }
}

export type App = Awaited<ReturnType<typeof load>>
