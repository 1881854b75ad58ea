import { type Failure } from '@/core/api'

/** Like `failureText`, but always in Polish. `refused` is the text for a rejection without a reason. */
export function consoleFailureText({ kind, status, text }: Failure, refused: string): string {
  if (kind === 'offline' || kind === 'timeout') return 'Brak połączenia z serwerem.'
  if (text) return text
  return status >= 300 ? `Serwer: ${status}` : refused
}
