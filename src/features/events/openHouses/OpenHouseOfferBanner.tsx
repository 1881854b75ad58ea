import DoorOpen from 'lucide-react-native/icons/door-open'

import { plural, useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useNextOpenHouse } from '@/data/openHouses'

import { EventBanner } from '../shared/EventBanner'
import { formatOpenHouseLiveDateShort } from '../shared/formatters'

/** Shows an open house with free places on the page of its listing. */
export function OpenHouseOfferBanner({ offerId }: { offerId: number }) {
  const { t } = useI18n()
  const event = useNextOpenHouse(offerId).data?.event
  if (!event?.isPublished || event.spotsLeft === 0) return null
  const { id, nextSlotStartsAt, spotsLeft } = event
  const date = formatOpenHouseLiveDateShort(nextSlotStartsAt)
  return (
    <EventBanner
      icon={DoorOpen}
      color="warning"
      title={t('openHouse.offerBanner.title')}
      text={t(plural(spotsLeft, subtitles), { date, spots: spotsLeft })}
      action={t('openHouse.offerBanner.cta')}
      onPress={() => navigate('OpenHouseEvent', { eventId: id })}
    />
  )
}

const subtitles = {
  one: 'openHouse.offerBanner.subtitleOne',
  few: 'openHouse.offerBanner.subtitleFew',
  many: 'openHouse.offerBanner.subtitleMany',
} as const
