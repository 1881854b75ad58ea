// Saving needs only the dialogs of `@/ui`. Loading the other components would take longer than the simulation itself.
jest.doMock('@/ui', () => ({ ...jest.requireActual<object>('@/core/dialog'), createPageContext: () => [] }))

/** Loads the modules behind the editor's page. */
export async function load() {
  const { useAuthStore } = await import('@/core/session')
  const { fakePhotos } = await import('@/platform/photos/fake')
  const { loadOffer, fetchSavedOffer } = await import('@/features/offer-tools/editor/loadOffer')
  const editors = await import('@/features/offer-tools/editor/editor')
  const { unfinishedEditors } = await import('@/features/offer-tools/editor/unfinishedEditors')
  const picking = await import('@/features/offer-tools/editor/pickPhotos')
  const { saveOffer } = await import('@/features/offer-tools/editor/saving/saveOffer')
  const { readCommission } = await import('@/features/offer-tools/editor/saving/commitOpenFields')
  const { linesToCheck } = await import('@/features/offer-tools/editor/linesToCheck')
  return {
    session: useAuthStore,
    fakePhotos,
    loadOffer,
    fetchSavedOffer,
    unfinishedEditors,
    saveOffer,
    readCommission,
    linesToCheck,
    ...editors,
    ...picking,
  }
}

export type App = Awaited<ReturnType<typeof load>>
