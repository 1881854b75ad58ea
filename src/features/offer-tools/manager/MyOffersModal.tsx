import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { useOwnListings } from '@/data/catalogue'
import { type ListingStatusGroup } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { Sheet } from '@/ui'

import { ManagedListings } from './ManagedListings'
import { Management } from './Management'
import { useRepublished } from './useRepublished'

export type MyOffersModalProps = { visible: boolean; onClose: () => void }

/** The user's listings in every state, and what can be done with each. */
export function MyOffersModal({ visible, onClose }: MyOffersModalProps) {
  const { t } = useI18n()
  const { data, error, refetch } = useOwnListings({ enabled: visible })
  const republished = useRepublished(data)
  const [group, setGroup] = useState<ListingStatusGroup>('ACTIVE')
  const [managedId, manage] = useState<number | null>(null)
  const managed = republished.listings?.find(({ id }) => id === managedId)

  const close = () => {
    manage(null)
    republished.forgetAll()
    onClose()
  }
  // Meanwhile the user may have gone on to another listing.
  const finish = (id: number, movedTo: ListingStatusGroup) => {
    if (movedTo === 'ACTIVE') republished.note(id)
    else republished.forget(id)
    manage(current => (current === id ? null : current))
    setGroup(movedTo)
  }
  const back = () => {
    haptic('light')
    manage(null)
  }
  return (
    <Sheet
      isOpen={visible}
      onClose={close}
      title={t(managed ? 'profile.myOffers.management' : 'profile.myOffers.title')}
      onBack={managed && back}
      isTall
      canScroll={managed !== undefined}
    >
      {managed ? (
        <Management key={managed.id} listing={managed} onMoved={finish} />
      ) : (
        <ManagedListings
          listings={republished.listings}
          group={group}
          onGroupChange={setGroup}
          onManage={manage}
          failure={error}
          onRefresh={refetch}
        />
      )}
    </Sheet>
  )
}
