import { randomUUID } from 'node:crypto'
import { createWriteStream, existsSync, mkdirSync, readdirSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { open, rm, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { type Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'

import { drawPicture } from '../../pictures/drawPicture'
import { type FileType, typeOf } from './fileTypes'

const UPLOADS = '/uploads/'
/** Begins the name of a file that nothing refers to yet. Without an ending nobody can fetch it. */
const ARRIVED = 'arrived-'

/** On the disk, but not among the stored files. */
export interface ArrivedFile extends FileType {
  path: string
  size: number
}

export interface SavedFile extends FileType {
  /** Path below the service's origin. */
  url: string
}

/** The stored files. Their names are ours, never a caller's. */
export class Files {
  constructor(readonly folder: string) {
    mkdirSync(folder, { recursive: true })
  }

  /** Writes a file while it arrives, whatever its size. Whoever asked for it ends with `save` or `drop`. */
  async receive(content: Readable): Promise<ArrivedFile> {
    const name = ARRIVED + randomUUID()
    const path = join(this.folder, name)
    try {
      await pipeline(content, createWriteStream(path))
      return { path, size: (await stat(path)).size, ...typeOf((await this.readStart(name))!) }
    } catch (error) {
      await rm(path, { force: true })
      throw error
    }
  }

  drop = ({ path }: ArrivedFile): Promise<void> => rm(path, { force: true })

  /** Files that were arriving when the service ended. */
  dropStrays(): void {
    for (const name of readdirSync(this.folder))
      if (name.startsWith(ARRIVED)) rmSync(join(this.folder, name), { force: true })
  }

  /** The file stays only when what refers to it could be written. */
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

  /** Finds a stored file; a sample picture is drawn when it is first asked for. */
  async find(url: string): Promise<(FileType & { name: string }) | null> {
    const name = nameOf(url)
    if (!name) return null
    const start = (await this.readStart(name)) ?? this.draw(name)
    return start && { name, ...typeOf(start) }
  }

  async remove(urls: readonly (string | null)[]): Promise<void> {
    const names = urls.flatMap(url => nameOf(url) ?? [])
    await Promise.all(names.map(name => rm(join(this.folder, name), { force: true })))
  }

  private async readStart(name: string): Promise<Buffer | null> {
    const file = await open(join(this.folder, name)).catch(() => null)
    if (!file) return null
    const { buffer, bytesRead } = await file.read({ buffer: Buffer.alloc(16) }).finally(() => file.close())
    return buffer.subarray(0, bytesRead)
  }

  private draw(name: string): Buffer | null {
    const picture = drawPicture(name)
    // At once, so that nobody is served a half-written file.
    if (picture) writeFileSync(join(this.folder, name), picture)
    return picture
  }
}

/** The file's name in our folder, or null for anything that could lead out of it. */
function nameOf(url: string | null): string | null {
  const name = url?.startsWith(UPLOADS) ? url.slice(UPLOADS.length) : ''
  return /^[\w-]+\.\w+$/.test(name) ? name : null
}
