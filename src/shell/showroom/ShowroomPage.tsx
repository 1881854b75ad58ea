import { Showroom } from '@/ui/showroom/Showroom'

import { showroomSections } from './showroomSections'

export const ShowroomPage = () => <Showroom sections={showroomSections} />
