import { type Links } from './types'

export type * from './types'

// Addresses also come from other people's messages, and a "javascript:" one would run inside the app.
const NEW_PAGE = ['http:', 'https:']
const OTHER_PROGRAM = ['mailto:', 'tel:', 'sms:']

const schemeOf = (url: string) => {
  try {
    return new URL(url, window.location.href).protocol
  } catch {
    return ''
  }
}

function open(url: string) {
  const scheme = schemeOf(url)
  if (OTHER_PROGRAM.includes(scheme)) {
    window.location.assign(url)
    return true
  }
  const page = NEW_PAGE.includes(scheme) ? window.open(url, '_blank') : null
  if (page) page.opener = null
  return page !== null
}

export const links: Links = {
  open: async url => open(url),
  hasAppSettings: false,
  openAppSettings: async () => false,
  getInitialUrl: async () => window.location.href,
  /** A link reloads the page, so none arrives while the app runs. */
  onUrl: () => () => {},
}
