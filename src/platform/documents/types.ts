export type PickedDocument = {
  uri: string
  name: string | null
  mimeType: string | null
  /** In bytes. */
  size: number | null
}

export type Documents = {
  /** One file of any type, copied to where the app can read it; null when the user cancels. */
  pick: () => Promise<PickedDocument | null>
}
