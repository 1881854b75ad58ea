import { MINUTE } from './time'

export const isDiskFull = (error: unknown) =>
  /^(SQLITE_FULL|SQLITE_IOERR_SHMSIZE|ENOSPC)$/.test((error as { code?: string }).code ?? '')

let toldAt = -Infinity

/** Logs an error. A full disk is logged once a minute, because it makes every write fail. */
export function reportError(error: unknown): void {
  if (!isDiskFull(error)) return console.error(error)
  if (performance.now() - toldAt < MINUTE) return
  toldAt = performance.now()
  console.error('The disk is full: nothing can be saved until there is room again. Reading goes on.')
}
