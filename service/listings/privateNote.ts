/*
 * Reads and writes the private note of a listing, kept in `privateNotes` with at most one row per
 * listing. Reading doesn't check who asks, so callers must do that first.
 */
import { type Db } from '../lib/database'
import { isoOrNull } from '../lib/time'

interface PrivateNote {
  userNote: string | null
  importSource: string | null
  importExternalUrl: string | null
  importExternalId: string | null
  importSnapshotJson: string | null
  sourceIsActive: number | null
  sourceLastCheckAt: number | null
}

/** Notes and import data that only the owner can read. */
export function privateNote(db: Db, listingId: number) {
  const note = db.one<PrivateNote>('SELECT * FROM privateNotes WHERE listingId = ?', listingId)
  // Null has to stay apart from 0: `Boolean(null)` would report an unknown source as inactive.
  const isActive = note?.sourceIsActive ?? null
  return {
    userNote: note?.userNote ?? null,
    importSource: note?.importSource ?? null,
    importExternalUrl: note?.importExternalUrl ?? null,
    importExternalId: note?.importExternalId ?? null,
    importSnapshotJson: note?.importSnapshotJson ?? null,
    sourceIsActive: isActive === null ? null : Boolean(isActive),
    sourceLastCheckAt: isoOrNull(note?.sourceLastCheckAt ?? null),
  }
}

/**
 * Creates the row if needed. On conflict only `userNote` changes, so import data survives; null
 * clears the note but keeps the row.
 */
export function writePrivateNote(db: Db, listingId: number, userNote: string | null): void {
  db.run(
    `INSERT INTO privateNotes (listingId, userNote) VALUES (?, ?)
     ON CONFLICT (listingId) DO UPDATE SET userNote = excluded.userNote`,
    listingId,
    userNote,
  )
}
