import { type Failure } from '@/core/api'

/** Like `failureText`, which follows the language of the app. `refused` stands in for an unexplained refusal. */
export function consoleFailureText({ kind, status, text }: Failure, refused: string): string {
  if (kind === 'offline' || kind === 'timeout') return 'Brak połączenia z serwerem.'
  if (text) return text
  return status >= 300 ? `Serwer: ${status}` : refused
}
