import { renewListings } from '@/data/listing'
import { haptic } from '@/platform/haptics'

import { carryOut, sendDecision } from '../shared/carryOut'
import { confirm } from '../shared/confirm'
import { tellFailure } from '../shared/tellFailure'
import { unlessUnderWay, useIsUnderWay } from '../shared/underWay'
import { type AdminUser } from './adminUser'
import { USERS_KEY, USERS_PATH } from './useUsers'

const nameOf = (id: number) => `user ${id}`

export const useIsBeingDeleted = ({ id }: AdminUser): boolean => useIsUnderWay(nameOf(id))

export async function deleteUser({ id, email, name }: AdminUser) {
  const text = `Permanentnie usunąć ${email || name || `konto #${id}`}? Razem z kontem znikną jego ogłoszenia i rozmowy.`
  if (!(await confirm('Usuń użytkownika', text, 'Usuń'))) return
  haptic('heavy')
  const send = () => sendDecision(USERS_PATH, { method: 'DELETE', body: { userId: id } })
  const deleted = await unlessUnderWay(nameOf(id), () => carryOut(USERS_KEY, send))
  // The user's listings have gone, too.
  if (deleted?.ok) renewListings()
  else if (deleted) tellFailure(deleted, 'Nie udało się usunąć użytkownika.')
}
