import { type User } from '@/core/user'

type Addresses = Pick<User, 'email' | 'pendingEmail'>

const plain = (text: string | null | undefined) => (text ?? '').trim()

/** The new address that waits for its confirmation; null when there is none. */
export function pendingEmailOf({ email, pendingEmail }: Addresses): string | null {
  const pending = plain(pendingEmail)
  return pending && pending.toLowerCase() !== plain(email).toLowerCase() ? pending : null
}

/** The result of the local checks of a new address; undefined if the service has to be asked. */
export function checkNewEmail(address: string, current: string): 'idle' | 'invalid' | 'same' | undefined {
  if (!address) return 'idle'
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(address)) return 'invalid'
  return address === current.toLowerCase() ? 'same' : undefined
}
