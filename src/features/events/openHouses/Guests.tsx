import User from 'lucide-react-native/icons/user-round'
import { useEffect } from 'react'

import { plural, useI18n } from '@/core/i18n'
import { usePublicProfile } from '@/data/people'
import { type OpenHouseEvent } from '@/domain/events'
import { PersonCard, personTexts, type PersonTrail, usePersonTrail } from '@/listing-ui/person'
import { Banner, InfoGroup, InfoRow, showDialog } from '@/ui'

import { formatSlot } from './slotState'

/** The host's list of guests. A press opens the guest's profile. */
export function Guests({ event }: { event: OpenHouseEvent }) {
  const { t } = useI18n()
  const trail = usePersonTrail()
  const guests = event.slots.flatMap(slot => slot.guests.map(guest => ({ ...guest, time: formatSlot(slot, event) })))
  if (guests.length === 0) return <Banner tone="warning" icon={User} title={t('openHouse.event.hostNoGuests')} />
  return (
    <>
      <InfoGroup title={t('openHouse.event.reservationsSection')} footer={t('openHouse.event.viewGuestCardHint')}>
        {guests.map(({ id, userId, name, guestCount, note, time }) => (
          <InfoRow
            key={id}
            icon={User}
            color="warning"
            title={name}
            subtitle={`${time} · ${t(plural(guestCount, countTexts), { count: guestCount })}${note && `\n${note}`}`}
            label={t('openHouse.event.viewGuestCard', { name })}
            onPress={() => trail.open(userId ?? 0)}
          />
        ))}
      </InfoGroup>
      <GuestCard trail={trail} />
    </>
  )
}

const countTexts = {
  one: 'openHouse.event.guestCountShortOne',
  few: 'openHouse.event.guestCountShortFew',
  many: 'openHouse.event.guestCountShortMany',
} as const

function GuestCard({ trail }: { trail: PersonTrail }) {
  const { t } = useI18n()
  const { personId, close } = trail
  const { data, error } = usePublicProfile(personId)
  const isLost = personId !== null && error !== null && data === undefined
  useEffect(() => {
    if (!isLost) return
    close()
    void showDialog({ title: t('openHouse.event.title'), text: t('openHouse.failures.profile') })
    // eslint-disable-next-line react-hooks/exhaustive-deps -- it is said once for each failure
  }, [isLost])
  return <PersonCard trail={trail} profile={data} texts={personTexts.listing} maxReviews={0} followsTheme />
}
