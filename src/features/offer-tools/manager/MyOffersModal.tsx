import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { useOwnListings } from '@/data/catalogue'
import { type ListingStatusGroup } from '@/domain/listing'
import { Sheet, withHaptic } from '@/ui'

import { ManagedListings } from './ManagedListings'
import { Management } from './Management'
import { useRepublished } from './useRepublished'

type MyOffersModalProps = { visible: boolean; onClose: () => void }

type View = {
  group: ListingStatusGroup
  /** The list scrolls back to this listing. */
  chosenId: number | null
  isManaging: boolean
}

/** The user's listings in every state, and what can be done with each. */
export function MyOffersModal({ visible, onClose }: MyOffersModalProps) {
  const { t } = useI18n()
  const { data, error, refetch } = useOwnListings({ enabled: visible })
  const republished = useRepublished(data)
  const [{ group, chosenId, isManaging }, setView] = useState<View>({
    group: 'ACTIVE',
    chosenId: null,
    isManaging: false,
  })
  const managed = isManaging ? republished.listings?.find(({ id }) => id === chosenId) : undefined
  const showList = () => setView(view => ({ ...view, isManaging: false }))

  const close = () => {
    showList()
    republished.forgetAll()
    onClose()
  }
  /** If the user is still on the listing's page, the list opens at its new tab. */
  const finish = (id: number, movedTo: ListingStatusGroup) => {
    if (movedTo === 'ACTIVE') republished.note(id)
    else republished.forget(id)
    setView(view => {
      const isStillHere = view.isManaging && view.chosenId === id
      return isStillHere ? { group: movedTo, chosenId: id, isManaging: false } : view
    })
  }
  const back = withHaptic('light', showList)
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
          onGroupChange={chosen => setView(view => ({ ...view, group: chosen }))}
          chosenId={chosenId}
          onManage={id => setView(view => ({ ...view, chosenId: id, isManaging: true }))}
          failure={error}
          onRefresh={refetch}
        />
      )}
    </Sheet>
  )
}
