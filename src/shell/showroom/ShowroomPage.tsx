/*
 * Joins the showroom sections of the features into one list and hands it to the shared showroom.
 * The list is built once, when the module loads, and keeps the order of the spreads, so a new
 * feature has to be added there.
 */
import { accountShowroom } from '@/features/account/showroom'
import { adminShowroom } from '@/features/admin/showroom'
import { dealRoomShowroom } from '@/features/deal-room/showroom'
import { searchShowroom } from '@/features/map-home/showroom'
import { messagesShowroom } from '@/features/messages/showroom'
import { radarShowroom } from '@/features/radar/showroom'
import { domainShowroom } from '@/listing-ui/showroom'
import { Showroom, type ShowroomSection } from '@/ui/showroom/Showroom'

/** Showroom sections of the features, in addition to those of `@/ui`. */
const showroomSections: ShowroomSection[] = [
  ...domainShowroom,
  ...accountShowroom,
  ...searchShowroom,
  ...radarShowroom,
  ...dealRoomShowroom,
  ...messagesShowroom,
  ...adminShowroom,
]

export const ShowroomPage = () => <Showroom sections={showroomSections} />
