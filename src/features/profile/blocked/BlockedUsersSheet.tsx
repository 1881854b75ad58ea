import Ban from 'lucide-react-native/icons/ban'
import Undo from 'lucide-react-native/icons/undo-2'

import { useI18n } from '@/core/i18n'
import { toUpperText } from '@/core/values'
import { type BlockedUserSummary, unblockUser, useBlockedIds, useBlockedUsers } from '@/data/blocks'
import { haptic } from '@/platform/haptics'
import { Button, EmptyState, InfoGroup, InfoRow, PressGuard, Sheet, useIsNarrow } from '@/ui'

import { countText } from './countText'

/** The users whom the user has blocked, with buttons to unblock them. */
export function BlockedUsersSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useI18n()
  const usersById = useBlockedUsers({ enabled: visible })?.usersById

  const ids = [...useBlockedIds()].sort((one, other) => one - other)
  return (
    <Sheet
      isOpen={visible}
      onClose={onClose}
      title={t('profile.blocked.title')}
      subtitle={countText('subtitle', ids.length)}
      closeLabel={t('profile.blocked.close')}
      isTall
    >
      {ids.length === 0 ? (
        <EmptyState icon={Ban} title={t('profile.blocked.emptyTitle')} text={t('profile.blocked.emptyBody')} />
      ) : (
        <PressGuard rows={ids} keyOf={String}>
          <InfoGroup>
            {ids.map(id => (
              <Person key={id} id={id} person={usersById?.get(id)} />
            ))}
          </InfoGroup>
        </PressGuard>
      )}
    </Sheet>
  )
}

type PersonProps = { id: number; person: BlockedUserSummary | undefined }

/** Shows the id until the service's list with names has loaded. */
function Person({ id, person }: PersonProps) {
  const { t } = useI18n()
  const isNarrow = useIsNarrow()
  const name = person?.name || t('profile.blocked.userFallback', { id })
  const isAgent = toUpperText(person?.role) === 'AGENT'
  return (
    <InfoRow
      title={name}
      subtitle={person?.companyName || (isAgent ? t('profile.blocked.agentRole') : undefined)}
      right={
        <Button
          title={t('profile.blocked.unblock')}
          label={`${t('profile.blocked.unblock')}: ${name}`}
          icon={isNarrow ? undefined : Undo}
          kind="soft"
          size="small"
          onPress={() => void unblock(id)}
        />
      }
    />
  )
}

async function unblock(id: number) {
  haptic('warning')
  await unblockUser(id)
  haptic('success')
}
