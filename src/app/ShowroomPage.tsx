/*
 * Shows the showroom's sections within an `OverlayHost` that wraps the whole page.
 */
import { OverlayHost } from '@/ui'
import { Showroom } from '@/ui/showroom/Showroom'

import { showroomSections } from './showroomSections'

export const ShowroomPage = () => (
  <OverlayHost>
    <Showroom sections={showroomSections} />
  </OverlayHost>
)
