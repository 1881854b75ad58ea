import { accountShowroom } from '@/account/showroom'
import { domainShowroom } from '@/domain/showroom'
import { searchShowroom } from '@/search/showroom'
import { type ShowroomSection } from '@/ui/showroom/Showroom'

/** What the features show beside the pieces of `@/ui`. */
export const showroomSections: ShowroomSection[] = [...domainShowroom, ...accountShowroom, ...searchShowroom]
