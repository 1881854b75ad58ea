export type Links = {
  /** Hands a web, mail, phone, map or store address to the system. False when nothing opens it. */
  open: (url: string) => Promise<boolean>
  /** Whether the device has settings for each app. Browsers don't let a page open theirs. */
  hasAppSettings: boolean
  /** Opens the app's own page in the system settings. False when there is none. */
  openAppSettings: () => Promise<boolean>
  /** The link that launched the app. */
  getInitialUrl: () => Promise<string | null>
  /** Links that open the app while it runs. */
  onUrl: (listener: (url: string) => void) => () => void
}
