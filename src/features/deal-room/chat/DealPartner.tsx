import Ban from 'lucide-react-native/icons/ban'
import Flag from 'lucide-react-native/icons/flag'
import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { leavePagesAboutSomebody } from '@/core/navigation'
import { usePublicProfile } from '@/data/people'
import { BlockUserSheet, ProfileWriteMessageButton, ReportSheet } from '@/features/messages'
import { PersonCard, personTexts, type PersonTrail } from '@/listing-ui/person'
import { ActionMenu } from '@/ui'

import { type Peer, useRoom } from './dealRoom'

const MAX_REVIEWS = 8

/** The other side's public profile. Its button always writes to the other side, even on the profile of a reviewer. */
export function DealPartner({ trail }: { trail: PersonTrail }) {
  const { peer, viewerId } = useRoom()
  const { data, error } = usePublicProfile(trail.personId)
  const canWrite = peer.id !== null && peer.id !== viewerId
  return (
    <PersonCard
      trail={trail}
      profile={data ?? (error ? null : undefined)}
      known={peer.id === null ? undefined : { id: peer.id, name: peer.name, companyName: peer.companyName }}
      texts={personTexts.dealChat}
      maxReviews={MAX_REVIEWS}
      button={canWrite && <ProfileWriteMessageButton peerUserId={peer.id} peerName={peer.name} onDone={trail.close} />}
    />
  )
}

type MoreMenuProps = { isOpen: boolean; onClose: () => void; peer: Peer }

/** Menu to report or block the other side. */
export function DealChatMoreMenu({ isOpen, onClose, peer }: MoreMenuProps) {
  const { t } = useI18n()
  const [sheet, setSheet] = useState<'report' | 'block' | null>(null)
  const close = () => setSheet(null)
  return (
    <>
      <ActionMenu
        isOpen={isOpen}
        onClose={onClose}
        actions={[
          {
            title: t('dealroom.chat.moreMenu.report'),
            icon: Flag,
            color: '#FF9F0A',
            onPress: () => setSheet('report'),
          },
          { title: t('dealroom.chat.moreMenu.block'), icon: Ban, color: 'danger', onPress: () => setSheet('block') },
        ]}
      />
      <ReportSheet
        visible={sheet === 'report'}
        onClose={close}
        targetType="user"
        targetId={peer.id}
        targetLabel={peer.name ? t('dealroom.chat.targetLabel', { name: peer.name }) : undefined}
      />
      <BlockUserSheet
        visible={sheet === 'block'}
        onClose={close}
        userId={peer.id}
        targetLabel={peer.name || undefined}
        affectsConversations
        onBlocked={leavePagesAboutSomebody}
      />
    </>
  )
}
