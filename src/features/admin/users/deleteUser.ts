import { requestAsUser } from '@/core/query'
import { renewListings } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { renewAdminQueues } from '../queues'
import { tellFailure } from '../shared/tellFailure'
import { type AdminUser } from './adminUser'
import { renewUsers, USERS_PATH } from './useUsers'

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
  const deleted = await requestAsUser(USERS_PATH, { method: 'DELETE', body: { userId: id } })
  if (!deleted.ok) return tellFailure(deleted, 'Nie udało się usunąć użytkownika.')
  // His listings have gone with him.
  renewListings()
  renewAdminQueues()
  await renewUsers()
}
