import ChevronRight from 'lucide-react-native/icons/chevron-right'
import { StyleSheet } from 'react-native'

import { t, useI18n } from '@/core/i18n'
import { isMessageFromUser, isProposal } from '@/domain/deals'
import { formatPolishNumber } from '@/domain/polishNumber'
import { chatColors, Icon, Text, Touchable } from '@/ui'

import { type DealRoom, describeSender, useRoom } from '../chat/dealRoom'

/** The other side's pending price proposal, else null. */
function findOpenProposal({ negotiation, viewerId }: DealRoom) {
  const { bidEntries, pricePanelState, isOwnerDecisionDue, isWaitingOnOtherBid } = negotiation
  const latest = bidEntries.at(-1)
  const isOpen = pricePanelState === 'PENDING' && !isOwnerDecisionDue && !isWaitingOnOtherBid
  return isOpen && latest && isProposal(latest.event) && !isMessageFromUser(latest, viewerId) ? latest : null
}

export function describePrice(room: DealRoom): string {
  const { negotiation } = room
  const { bidEntries, pricePanelState, agreedPrice } = negotiation
  const latest = bidEntries.at(-1)
  if (negotiation.isSoldToAnother) return t('dealroom.chat.soldToAnother.status')
  if (!latest) return t('dealroom.chat.priceStatus.idle')
  // After a rejection, both sides may go on negotiating.
  if (pricePanelState === 'IDLE') return t('dealroom.chat.priceStatus.negotiating')
  if (negotiation.isOwnerDecisionDue) return t('dealroom.chat.priceStatus.ownerCta')
  if (negotiation.isAwaitingOwnerFinal) return t('dealroom.chat.priceStatus.awaitingOwner')
  const facts = { amount: formatPolishNumber(agreedPrice || latest.event.amount) }
  if (pricePanelState === 'ACCEPTED' && agreedPrice > 0) return t('dealroom.chat.priceStatus.agreed', facts)
  if (negotiation.isWaitingOnOtherBid) return t('dealroom.chat.priceStatus.waitingResponse', facts)
  // `ProposerLink` below the price names who proposed it.
  if (findOpenProposal(room)) return `${facts.amount} PLN`
  return t('dealroom.chat.priceStatus.proposedBy', { ...facts, who: describeSender(latest, room) })
}

/** Names who proposed the pending price; a press opens the profile. */
export function ProposerLink({ onOpenPerson }: { onOpenPerson: (id: number) => void }) {
  const { t } = useI18n()
  const room = useRoom()
  const { peer } = room
  const entry = findOpenProposal(room)
  const personId = entry?.senderId ?? peer.id
  if (!entry || personId === null) return null
  const name = describeSender(entry, room)
  const company = peer.companyName ? t('dealroom.chat.priceStatus.brokerRoleSuffix', { company: peer.companyName }) : ''
  return (
    <Touchable
      role="link"
      label={t('dealroom.chat.priceStatus.profileLinkA11y', { name })}
      hitSlop={{ top: 4, bottom: 12 }}
      onPress={() => onOpenPerson(personId)}
      style={styles.link}
    >
      <Text variant="label" color={chatColors.dark.primary} numberOfLines={1} style={styles.name}>
        {name + company}
      </Text>
      <Icon icon={ChevronRight} size={15} color={chatColors.dark.primary} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  // Aligned with the texts of the row.
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', minHeight: 28, marginLeft: 56 },
  name: { flexShrink: 1 },
})
