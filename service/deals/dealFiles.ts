import { truncate } from '@/core/read'
import { DEAL_ROOM_FILES_LIMIT_BYTES } from '@/domain/limits'

import { type Db } from '../lib/database'
import { type SentFile } from '../lib/files/form'
import { httpErrors } from '../lib/httpErrors'
import { type Service } from '../lib/service'
import { findDeal } from './store'

interface DealFile {
  id: number
  url: string
  name: string
  mimeType: string
  size: number
}

export const dealFileUrls = (db: Db, dealId: number) =>
  db.all<{ url: string }>('SELECT url FROM dealFiles WHERE dealId = ?', dealId).map(({ url }) => url)

/**
 * Stores a file for the deal. Undone if `use` throws, which can write a message with the file. Messages refer to it by
 * `fileId`, or by its URL in their text.
 */
export function addDealFile<Result>(
  { db, files }: Service,
  dealId: number,
  sent: SentFile,
  use: (file: DealFile) => Result,
): Promise<Result> {
  const { size } = sent
  // Control characters could manipulate a terminal or truncate the name.
  const name = truncate(sent.name.replace(/\p{Control}/gu, '').trim(), 200) || 'Załącznik'
  return files.save(sent, ({ url, mimeType }) =>
    db.transaction(() => {
      // The other side may have deleted the deal during the upload.
      if (!findDeal(db, dealId)) throw httpErrors.notFound()
      const stored = db.one<{ size: number }>('SELECT total(size) AS size FROM dealFiles WHERE dealId = ?', dealId)
      if (stored!.size + size > DEAL_ROOM_FILES_LIMIT_BYTES)
        throw httpErrors.tooLarge('Pliki jednej transakcji mogą mieć razem najwyżej 50 MB.')
      const file = { url, name, mimeType, size }
      return use({ id: db.insert('dealFiles', { dealId, ...file }), ...file })
    }),
  )
}
