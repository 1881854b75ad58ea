export type PickedPhoto = {
  uri: string
  /** In bytes, if the picker reports it. */
  size: number | null
  /** Name of the file, if the picker shows names. */
  name?: string
  /** False for other kinds of files, which some pickers allow. */
  isPicture?: boolean
}

export type PickPhotosOptions = {
  /** Maximum number of photos; 1 by default. Browsers don't enforce any other number. */
  limit?: number
  /** Lets the user crop a single photo to a square, if the picker can do that. */
  isSquare?: boolean
}

export type PhotoSize = { width: number; height: number }

export type JpegOptions = {
  /** From 0 to 1. */
  quality: number
  /** Scales the photo to this size, and crops it evenly if it has other proportions. */
  resizeTo?: PhotoSize
  /** Scales the photo down until neither side is longer than this. Crops nothing. */
  maxSide?: number
}

export type Photos = {
  /** Whether the user may pick photos. Asks for permission if the system needs one and the user hasn't decided yet. */
  ensureAccess: () => Promise<boolean>
  /** Returns the picked photos in order, without their location. Empty if the user cancels. */
  pick: (options?: PickPhotosOptions) => Promise<PickedPhoto[]>
  /** The size of a local file in bytes, or null when it isn't there. */
  getSize: (uri: string) => Promise<number | null>
  /** Writes a JPEG copy to a temporary file, and returns its address. */
  toJpeg: (uri: string, options: JpegOptions) => Promise<string>
  /** Deletes a temporary file. Never fails. */
  remove: (uri: string) => Promise<void>
}
