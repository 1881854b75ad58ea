import Archive from 'lucide-react-native/icons/archive'
import CircleCheck from 'lucide-react-native/icons/circle-check'
import CircleX from 'lucide-react-native/icons/circle-x'
import RotateCcw from 'lucide-react-native/icons/rotate-ccw'
import Trash from 'lucide-react-native/icons/trash-2'
import { memo } from 'react'
import { View } from 'react-native'

import { navigate } from '@/core/navigation'
import { breakableEmail } from '@/core/user'
import { useMoneyContext } from '@/data/money'
import { type ListingStatusGroup } from '@/domain/listing'
import { ListingRow } from '@/listing-ui'
import { haptic } from '@/platform/haptics'
import { type AnyColor, Button, type IconGlyph, Pill, SideBySide } from '@/ui'

import { type AdminListing, nameOfListing } from './adminListing'
import { decideListing, deleteListing, type ListingDecision, useIsBeingDecided } from './decisions'

export const queueLooks: Record<ListingStatusGroup, { title: string; color: AnyColor }> = {
  PENDING: { title: 'Do weryfikacji', color: 'warning' },
  ACTIVE: { title: 'Aktywne', color: 'success' },
  ARCHIVED: { title: 'Zarchiwizowane', color: 'textMuted' },
}

type Action = { title: string; icon: IconGlyph; color: AnyColor; decision: ListingDecision | 'delete' }

const archive: Action = { title: 'Archiwizuj', icon: Archive, color: 'warning', decision: 'ARCHIVED' }

const actions: Record<ListingStatusGroup, readonly Action[]> = {
  PENDING: [
    { title: 'Akceptuj', icon: CircleCheck, color: 'success', decision: 'ACTIVE' },
    { title: 'Odrzuć', icon: CircleX, color: 'danger', decision: 'REJECTED' },
  ],
  ACTIVE: [archive],
  ARCHIVED: [
    { title: 'Przywróć', icon: RotateCcw, color: 'info', decision: 'ACTIVE' },
    { title: 'Usuń', icon: Trash, color: 'danger', decision: 'delete' },
  ],
}

type ModeratedListingProps = {
  listing: AdminListing
  /** Determines which buttons show. */
  group: ListingStatusGroup | null
  /** Used if the list came without the photo. */
  cover?: string | null
  /** Leaves out the owner, whose card contains the listing. */
  isInCard?: boolean
}

/** A listing with the moderator's actions. */
export const ModeratedListing = memo(function ModeratedListing(props: ModeratedListingProps) {
  const { listing, group, cover = null, isInCard = false } = props
  const { id, transactionType, isForRent, statusGroup, locationLine, city, ownerEmail } = listing
  const { formatOffer } = useMoneyContext()
  const isBusy = useIsBeingDecided(id)
  const name = nameOfListing(listing)
  const { title: state, color } = queueLooks[statusGroup ?? 'ARCHIVED']
  return (
    <View style={bottom}>
      <ListingRow
        id={id}
        title={name}
        photo={listing.cover ?? cover}
        transaction={isForRent ? 'RENT' : transactionType}
        place={locationLine || city || '—'}
        highlight={formatOffer(listing).primary}
        note={isInCard ? undefined : `Autor: ${breakableEmail(ownerEmail)}`}
        state={<Pill title={state} color={color} isUpperCase />}
        onPress={openListing}
      >
        {group && (
          <SideBySide>
            {actions[group].map(action => {
              const { title, icon, color, decision } = action
              const shown = isInCard && action === archive ? 'Zawieś / Archiwizuj' : title
              return (
                <Button
                  key={title}
                  title={shown}
                  label={`${shown}: ${name}`}
                  icon={icon}
                  color={color}
                  kind="soft"
                  size="small"
                  disabled={isBusy}
                  onPress={() =>
                    void (decision === 'delete'
                      ? deleteListing(listing, group)
                      : decideListing(listing, decision, group))
                  }
                />
              )
            })}
          </SideBySide>
        )}
      </ListingRow>
    </View>
  )
})

function openListing(id: number) {
  haptic('selection')
  navigate('OfferDetail', { id })
}

const bottom = { paddingBottom: 12 }
