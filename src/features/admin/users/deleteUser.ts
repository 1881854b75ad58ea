import { renewListings } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { carryOut, sendDecision } from '../shared/carryOut'
import { tellFailure } from '../shared/tellFailure'
import { type AdminUser } from './adminUser'
import { USERS_KEY, USERS_PATH } from './useUsers'

export async function deleteUser({ id, email, name }: AdminUser) {
  const answer = await showDialog({
    title: 'Usuń użytkownika',
    text: `Permanentnie usunąć ${email || name || `konto #${id}`}?`,
    buttons: [
      { text: 'Anuluj', style: 'cancel' },
      { text: 'Usuń', style: 'destructive' },
    ],
    canDismiss: true,
  })
  if (answer?.style !== 'destructive') return
  haptic('heavy')
  const deleted = await carryOut(USERS_KEY, () => sendDecision(USERS_PATH, { method: 'DELETE', body: { userId: id } }))
  // His listings have gone with him.
  if (deleted.ok) renewListings()
  else tellFailure(deleted, 'Nie udało się usunąć użytkownika.')
}
