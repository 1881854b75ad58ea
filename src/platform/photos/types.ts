export type PickedPhoto = {
  uri: string
  /** In bytes, when the picker tells it. */
  size: number | null
  /** Of the file, where people pick by names. */
  name?: string
  /** False for another kind of file, which some pickers let through. */
  isPicture?: boolean
}

export type PickPhotosOptions = {
  /** How many may be picked; 1 by default. Browsers hold nobody to any other number. */
  limit?: number
  /** Lets the user cut a single photo to a square, where the picker can do that. */
  isSquare?: boolean
}

export type PhotoSize = { width: number; height: number }

export type JpegOptions = {
  /** From 0 to 1. */
  quality: number
  /** Without it the photo keeps its size. What goes beyond these proportions is cut off evenly. */
  resizeTo?: PhotoSize
  /** Makes the photo small enough for both its sides, and cuts nothing off. */
  maxSide?: number
}

export type Photos = {
  /** Whether the user may pick photos here. Asks for access to them where the system wants that, and it is still open. */
  ensureAccess: () => Promise<boolean>
  /** The picked photos in their order, without the place where they were taken; empty when the user cancels. */
  pick: (options?: PickPhotosOptions) => Promise<PickedPhoto[]>
  /** The size of a local file in bytes, or null when it isn't there. */
  getSize: (uri: string) => Promise<number | null>
  /** Writes a JPEG copy into a temporary file and gives its address. */
  toJpeg: (uri: string, options: JpegOptions) => Promise<string>
  /** Deletes a temporary file. Never fails. */
  remove: (uri: string) => Promise<void>
}
