import { randomUUID } from 'node:crypto'
import { createWriteStream, existsSync, mkdirSync, readdirSync, renameSync, rmSync, statSync } from 'node:fs'
import { open, readFile, rm, stat } from 'node:fs/promises'
import { basename, dirname, join } from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'

import { type FileType, typeOf } from './fileTypes'
import { stripMetadata } from './stripMetadata'

const UPLOADS = '/uploads/'
/** Prefix of files that no record refers to yet. They have no extension, so no URL leads to them. */
const ARRIVED = 'arrived-'

/** An uploaded file that isn't saved yet. */
export interface ArrivedFile extends FileType {
  path: string
  size: number
}

export interface SavedFile extends FileType {
  /** Path below the service's origin. */
  url: string
}

/** The stored files. Their names are generated, never taken from a request. */
export class Files {
  private lastPicture = Promise.resolve()

  constructor(
    readonly folder: string,
    private readonly samplePath: (name: string) => string = () => '',
  ) {
    mkdirSync(folder, { recursive: true })
  }

  /** Streams an upload to disk and removes its metadata. The caller has to `save` or `drop` the result. */
  async receive(content: Readable): Promise<ArrivedFile> {
    const path = this.newPath()
    try {
      await pipeline(content, createWriteStream(path))
      const type = typeOf((await readStart(path))!)
      const clean = stripMetadata[type.extension]
      if (clean)
        await this.oneByOne(async () =>
          pipeline(Readable.from(await clean(await readFile(path))), createWriteStream(path)),
        )
      return { path, size: (await stat(path)).size, ...type }
    } catch (error) {
      await rm(path, { force: true })
      throw error
    }
  }

  drop = ({ path }: ArrivedFile): Promise<void> => rm(path, { force: true })

  /** Deletes uploads that were interrupted when the service stopped. */
  dropStrays(): void {
    for (const name of readdirSync(this.folder))
      if (name.startsWith(ARRIVED)) rmSync(join(this.folder, name), { force: true })
  }

  /** Stores the file and deletes it again if `refer`, which writes the record that refers to it, throws. */
  async save<Result>({ path, extension, mimeType }: ArrivedFile, refer: (saved: SavedFile) => Result): Promise<Result> {
    const name = `${randomUUID()}.${extension}`
    renameSync(path, join(this.folder, name))
    try {
      return refer({ url: UPLOADS + name, extension, mimeType })
    } catch (error) {
      await this.remove([UPLOADS + name])
      throw error
    }
  }

  holds(url: unknown): boolean {
    const name = typeof url === 'string' ? nameOf(url) : null
    return name !== null && existsSync(join(this.folder, name))
  }

  /** Total size in bytes. */
  sizeOf(urls: readonly (string | null)[]): number {
    const paths = urls.flatMap(url => nameOf(url) ?? []).map(name => join(this.folder, name))
    return paths.reduce((size, path) => size + (statSync(path, { throwIfNoEntry: false })?.size ?? 0), 0)
  }

  /** Null if there is no such file. Sample pictures aren't in the folder. */
  async find(url: string): Promise<(FileType & { name: string; folder: string }) | null> {
    const name = nameOf(url)
    for (const path of name ? [join(this.folder, name), this.samplePath(name)] : []) {
      const start = await readStart(path)
      if (start) return { name: basename(path), folder: dirname(path), ...typeOf(start) }
    }
    return null
  }

  async remove(urls: readonly (string | null)[]): Promise<void> {
    const names = urls.flatMap(url => nameOf(url) ?? [])
    await Promise.all(names.map(name => rm(join(this.folder, name), { force: true })))
  }

  /** Runs one at a time, because pictures are read into memory as a whole. */
  private oneByOne(work: () => Promise<void>): Promise<void> {
    const done = this.lastPicture.then(work)
    this.lastPicture = done.catch(() => {})
    return done
  }

  private newPath = () => join(this.folder, ARRIVED + randomUUID())
}

/** The file's name in our folder. Null for any path that could lead out of it. */
function nameOf(url: string | null): string | null {
  const name = url?.startsWith(UPLOADS) ? url.slice(UPLOADS.length) : ''
  return /^[\w-]+\.\w+$/.test(name) ? name : null
}

async function readStart(path: string): Promise<Buffer | null> {
  const file = await open(path).catch(() => null)
  if (!file) return null
  const { buffer, bytesRead } = await file.read({ buffer: Buffer.alloc(16) }).finally(() => file.close())
  return buffer.subarray(0, bytesRead)
}
