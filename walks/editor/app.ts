/** What the editor's page uses of the app, of one running app. */
export async function load() {
  const { useAuthStore } = await import('@/core/session')
  const { dropDialogs } = await import('@/core/dialog')
  const { photosStandIn } = await import('@/platform/photos/standIn')
  const { loadOffer } = await import('@/features/offer-tools/editor/loadOffer')
  const editors = await import('@/features/offer-tools/editor/editor')
  const { leftEditors } = await import('@/features/offer-tools/editor/leftEditors')
  const picking = await import('@/features/offer-tools/editor/pickPhotos')
  const { saveOffer } = await import('@/features/offer-tools/editor/saving/saveOffer')
  return {
    session: useAuthStore,
    dropDialogs,
    photosStandIn,
    loadOffer,
    leftEditors,
    saveOffer,
    ...editors,
    ...picking,
  }
}

export type App = Awaited<ReturnType<typeof load>>
