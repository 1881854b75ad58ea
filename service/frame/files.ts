import { randomUUID } from 'node:crypto'
import { mkdirSync, writeFileSync } from 'node:fs'
import { open, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { drawPicture } from '../pictures/drawPicture'
import { type FileType, typeOf } from './fileTypes'

const UPLOADS = '/uploads/'

export interface SavedFile extends FileType {
  /** Path below the service's origin. */
  url: string
}

/** The stored files. Their names are ours, never a caller's. */
export class Files {
  constructor(readonly folder: string) {
    mkdirSync(folder, { recursive: true })
  }

  async save(bytes: Buffer): Promise<SavedFile> {
    const type = typeOf(bytes)
    const name = `${randomUUID()}.${type.extension}`
    await writeFile(join(this.folder, name), bytes)
    return { url: UPLOADS + name, ...type }
  }

  /** The file stays only when what refers to it could be written. */
  async saveFor<Result>(bytes: Buffer, refer: (saved: SavedFile) => Result): Promise<Result> {
    const saved = await this.save(bytes)
    try {
      return refer(saved)
    } catch (error) {
      await this.remove([saved.url])
      throw error
    }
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
