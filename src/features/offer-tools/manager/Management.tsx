import Archive from 'lucide-react-native/icons/archive'
import Clock from 'lucide-react-native/icons/clock'
import Eye from 'lucide-react-native/icons/eye'
import MessagesSquare from 'lucide-react-native/icons/messages-square'
import Pencil from 'lucide-react-native/icons/pencil'
import RefreshCw from 'lucide-react-native/icons/refresh-cw'
import Search from 'lucide-react-native/icons/search'
import { useState } from 'react'

import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { useMoneyContext } from '@/data/money'
import { daysLeftOf, type ListingStatusGroup } from '@/domain/listing'
import { formatNumber } from '@/domain/polishNumber'
import { ListingRow } from '@/listing-ui'
import { StatGrid, StatTile, Text } from '@/ui'

import { askToWithdraw, republishListing, withdrawListing } from './actions'
import { ActionTile } from './ActionTile'
import { type ManagedListing } from './useRepublished'

const FEW_DAYS = 5

type ManagementProps = {
  listing: ManagedListing
  /** Called when the listing has moved to another tab. */
  onMoved: (id: number, group: ListingStatusGroup) => void
}

/** The statistics of one listing, and its owner's actions. */
export function Management({ listing, onMoved }: ManagementProps) {
  const { t } = useI18n()
  const { formatOffer } = useMoneyContext()
  const { id, title, cover, views, statusGroup } = listing
  const daysLeft = daysLeftOf(listing)
  const hasEnded = statusGroup === 'ARCHIVED'

  /** Until the user has answered, no tile says that its work is in progress. */
  const [isAsking, setIsAsking] = useState(false)
  const ask = async (question: Promise<boolean>) => {
    setIsAsking(true)
    const isSure = await question
    setIsAsking(false)
    return isSure
  }
  const withdrawal = useTask(async isCurrent => {
    if ((await ask(askToWithdraw(listing, isCurrent))) && (await withdrawListing(listing))) onMoved(id, 'ARCHIVED')
  })
  const republication = useTask(async () => {
    const group = await republishListing(listing, ask)
    if (group) onMoved(id, group)
  })
  return (
    <>
      <ListingRow id={id} title={title} photo={cover} highlight={formatOffer(listing).primary} />
      <StatGrid>
        <StatTile icon={Eye} color="info" value={formatNumber(views)} label={t('profile.myOffers.views')} />
        <StatTile
          icon={Clock}
          color={daysLeft < FEW_DAYS ? 'danger' : 'success'}
          value={String(daysLeft)}
          label={t('profile.myOffers.daysLeft')}
        />
      </StatGrid>
      <Text variant="overline">{t('profile.myOffers.actionsTitle')}</Text>
      <StatGrid>
        <ActionTile
          icon={Search}
          color="info"
          title={t('profile.myOffers.preview')}
          subtitle={t('profile.myOffers.previewSubtitle')}
          onPress={() => navigate('OfferDetail', { id })}
        />
        <ActionTile
          icon={Pencil}
          color="warning"
          title={t('profile.myOffers.edit')}
          subtitle={t('profile.myOffers.editSubtitle')}
          onPress={() => navigate('EditOffer', { offerId: id })}
        />
        <ActionTile
          icon={MessagesSquare}
          color="purple"
          title={t('profile.myOffers.comments')}
          subtitle={t('profile.myOffers.commentsSubtitle')}
          onPress={() => navigate('OfferComments', { offerId: id, offerTitle: title })}
        />
        <ActionTile
          icon={Archive}
          color={hasEnded ? 'textMuted' : 'danger'}
          title={t(withdrawal.isBusy && !isAsking ? 'profile.myOffers.withdrawing' : 'profile.myOffers.withdraw')}
          subtitle={t('profile.myOffers.withdrawSubtitle')}
          disabled={hasEnded || withdrawal.isBusy}
          onPress={() => void withdrawal.run()}
        />
      </StatGrid>
      {hasEnded && (
        <ActionTile
          icon={RefreshCw}
          color="success"
          title={t(republication.isBusy && !isAsking ? 'profile.myOffers.republishing' : 'profile.myOffers.republish')}
          disabled={republication.isBusy}
          isMain
          onPress={() => void republication.run()}
        />
      )}
    </>
  )
}
