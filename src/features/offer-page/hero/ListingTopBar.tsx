import { useNavigation } from '@react-navigation/native'
import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import Ellipsis from 'lucide-react-native/icons/ellipsis'
import Share from 'lucide-react-native/icons/share'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useMoneyContext } from '@/data/money'
import { buildOfferShareMessage } from '@/domain/offerLinks'
import { useChatsDockBelow } from '@/features/messages'
import { haptic } from '@/platform/haptics'
import { share } from '@/platform/share'
import { IconButton, showDialog, ThemeProvider, useInsets, withHaptic } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { HeartButton } from './HeartButton'

const DISC = 46
const GAP = 10

type ListingTopBarProps = {
  /** Opens the menu; there is none for the owner. */
  onMore?: () => void
}

/** Round buttons over the photo; they stay while the page scrolls. */
export function ListingTopBar({ onMore }: ListingTopBarProps) {
  const { t } = useI18n()
  const navigation = useNavigation()
  const top = Math.max(12, useInsets().top + 6)
  useChatsDockBelow(top + DISC + GAP)
  return (
    <ThemeProvider mode="dark">
      <View pointerEvents="box-none" style={[styles.bar, { top }]}>
        <IconButton icon={ChevronLeft} label={t('common.back')} kind="glass" size={DISC} onPress={navigation.goBack} />
        <View style={styles.free} />
        <ShareButton />
        <HeartButton />
        {onMore && (
          <IconButton
            icon={Ellipsis}
            label={t('offer.detail.accessibility.moreOptions')}
            kind="glass"
            size={DISC}
            onPress={withHaptic('selection', onMore)}
          />
        )}
      </View>
    </ThemeProvider>
  )
}

function ShareButton() {
  const { t } = useI18n()
  const { listing, title } = useOfferPage()
  const { formatOffer } = useMoneyContext()
  const handleShare = async () => {
    haptic('light')
    const { message } = buildOfferShareMessage({ title, priceLine: formatOffer(listing).primary, offerId: listing.id })
    const outcome = await share({ title: t('offer.detail.shareTitle'), message })
    if (outcome === 'copied') void showDialog({ title: t('common.linkCopied'), text: message })
  }
  return (
    <IconButton
      icon={Share}
      label={t('offer.detail.accessibility.share')}
      kind="glass"
      size={DISC}
      onPress={() => void handleShare()}
    />
  )
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 20, right: 20, flexDirection: 'row', gap: GAP },
  free: { flex: 1 },
})
