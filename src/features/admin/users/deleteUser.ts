import { invalidateListings } from '@/data/listing'
import { haptic } from '@/platform/haptics'

import { confirmChange } from '../shared/confirmChange'
import { runUnlessInFlight, useIsInFlight } from '../shared/inFlight'
import { showFailure } from '../shared/showFailure'
import { sendDecision, submitDecision } from '../shared/submitDecision'
import { type AdminUser } from './adminUser'
import { USERS_KEY, USERS_PATH } from './useUsers'

const nameOf = (id: number) => `user ${id}`

export const useIsBeingDeleted = ({ id }: AdminUser): boolean => useIsInFlight(nameOf(id))

export async function deleteUser({ id, email, name }: AdminUser) {
  const text = `Permanentnie usunąć ${email || name || `konto #${id}`}? Razem z kontem znikną jego ogłoszenia i rozmowy.`
  if (!(await confirmChange('Usuń użytkownika', text, 'Usuń'))) return
  haptic('heavy')
  const send = () => sendDecision(USERS_PATH, { method: 'DELETE', body: { userId: id } })
  const deleted = await runUnlessInFlight(nameOf(id), () => submitDecision(USERS_KEY, send))
  // The user's listings have gone, too.
  if (deleted?.ok) invalidateListings()
  else if (deleted) showFailure(deleted, 'Nie udało się usunąć użytkownika.')
}
