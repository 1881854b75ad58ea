declare global {
  // Set by browser tests before the app loads.
  var brontaviTest: { skipSplash?: boolean } | undefined
}

const { search = '', hash = '' } = globalThis.location ?? {}

export const launchOptions = {
  skipSplash: globalThis.brontaviTest?.skipSplash === true,
  /** The page address asks for the showroom: `/?showroom` or `#showroom`. */
  showsShowroom: new URLSearchParams(search).has('showroom') || hash === '#showroom',
}
