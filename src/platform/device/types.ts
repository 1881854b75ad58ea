export type Device = {
  platform: 'android' | 'ios' | 'web'
  /** False in an emulator. */
  isPhysical: boolean
  model: string | null
  appVersion: string | null
}
