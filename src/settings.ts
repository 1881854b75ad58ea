// Every setting of the app in one place. A value comes from the environment of the build;
// each default works with the local marketplace service.
const env = {
  serviceOrigin: process.env.EXPO_PUBLIC_SERVICE_ORIGIN,
  siteOrigin: process.env.EXPO_PUBLIC_SITE_ORIGIN,
  pushProjectId: process.env.EXPO_PUBLIC_PUSH_PROJECT_ID,
  appVersion: process.env.EXPO_PUBLIC_APP_VERSION,
  supportEmail: process.env.EXPO_PUBLIC_SUPPORT_EMAIL,
  appStoreId: process.env.EXPO_PUBLIC_APP_STORE_ID,
  playStoreId: process.env.EXPO_PUBLIC_PLAY_STORE_ID,
  passkeyDomain: process.env.EXPO_PUBLIC_PASSKEY_DOMAIN,
  mapStyleUrl: process.env.EXPO_PUBLIC_MAP_STYLE_URL,
  satelliteTilesUrl: process.env.EXPO_PUBLIC_SATELLITE_TILES_URL,
  centralBankUrl: process.env.EXPO_PUBLIC_CENTRAL_BANK_URL,
  mapSearchUrl: process.env.EXPO_PUBLIC_MAP_SEARCH_URL,
  landRegisterUrl: process.env.EXPO_PUBLIC_LAND_REGISTER_URL,
  feedPanelHost: process.env.EXPO_PUBLIC_FEED_PANEL_HOST,
  commitHash: process.env.EXPO_PUBLIC_COMMIT_HASH,
}

// The web build is served by the marketplace service itself, so its own address is the service's.
const pageOrigin = typeof window !== 'undefined' ? window.location?.origin : undefined
const serviceOrigin = (env.serviceOrigin || pageOrigin || 'http://localhost:8787').replace(/\/+$/, '')

export const settings = {
  /** Origin of the marketplace service, without a trailing slash. */
  serviceOrigin,
  /** Origin of the links that people share. */
  siteOrigin: (env.siteOrigin || serviceOrigin).replace(/\/+$/, ''),
  pushProjectId: env.pushProjectId || '00000000-0000-4000-8000-000000000000',
  appVersion: env.appVersion || '1.0.0',
  supportEmail: env.supportEmail || 'pomoc@example.com',
  appStoreId: env.appStoreId || '0000000000',
  playStoreId: env.playStoreId || 'pl.brontavi.app',
  /** The domain that passkeys are bound to. */
  passkeyDomain: env.passkeyDomain || new URL(serviceOrigin).hostname,
  /** Pictures for listings without a photo; served by the marketplace service. */
  placeholderPhotos: [1, 2, 3].map(n => `${serviceOrigin}/uploads/placeholder-${n}.jpg`),
  /** A MapLibre style for the web map. Empty: the built-in simple map. */
  mapStyleUrl: env.mapStyleUrl || '',
  /** A raster tile address with {z}, {x} and {y} for the satellite view of the web map. */
  satelliteTilesUrl: env.satelliteTilesUrl || '',
  /** The central bank's exchange-rate service, asked when the marketplace has no rate. */
  centralBankUrl: (env.centralBankUrl || 'https://api.nbp.pl').replace(/\/+$/, ''),
  /** Map page for links to a meeting place. The app appends "?ll=…&q=…". */
  mapSearchUrl: env.mapSearchUrl || 'https://maps.apple.com/',
  /** The public land register, where moderators check what owners say. */
  landRegisterUrl: env.landRegisterUrl || 'https://przegladarka-ekw.ms.gov.pl/eukw_prz/KsiegiWieczyste/wyszukiwanieKW',
  /** Host of the external panel from which moderators import listings. The local service has a fake one. */
  feedPanelHost: env.feedPanelHost || new URL(serviceOrigin).hostname,
  commitHash: env.commitHash || 'dev',
} as const
