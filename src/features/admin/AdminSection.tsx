import { useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { navigate } from '@/core/navigation'
import { haptic } from '@/platform/haptics'
import { CountBadge, InfoGroup, InfoRow } from '@/ui'

import { type AdminArea, areas } from './areas'
import { refetchAdminQueues, useAdminQueues } from './queues'
import { SmsSwitchRow } from './SmsSwitchRow'
import { useNewOfferNotice } from './useNewOfferNotice'

/** The administrator's tools in the profile. */
export function AdminSection() {
  const queues = useAdminQueues()
  const [openKey, setOpenKey] = useState<string | null>(null)
  useNewOfferNotice(queues.offers, openKey === 'offers')
  // Other administrators may have made decisions meanwhile.
  useOnFocus(refetchAdminQueues)

  const open = ({ key, page }: AdminArea) => {
    haptic('medium')
    if (page) navigate(page)
    else setOpenKey(key)
  }
  const close = () => {
    setOpenKey(null)
    refetchAdminQueues()
  }

  return (
    <>
      <InfoGroup title="Narzędzia Administratora">
        {areas.map(area => {
          const { key, title, subtitle, icon, color, queue } = area
          const waiting = (queue && queues[queue]) ?? 0
          return (
            <InfoRow
              key={key}
              icon={icon}
              color={color}
              hasWell
              title={title}
              subtitle={subtitle?.(waiting)}
              right={waiting > 0 ? <CountBadge count={waiting} /> : undefined}
              onPress={() => open(area)}
            />
          )
        })}
        <SmsSwitchRow />
      </InfoGroup>
      {areas.map(({ key, Piece }) => Piece && <Piece key={key} visible={openKey === key} onClose={close} />)}
    </>
  )
}
