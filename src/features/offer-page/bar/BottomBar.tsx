import { useNavigation } from '@react-navigation/native'
import Pencil from 'lucide-react-native/icons/pencil'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { type SharedValue } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { Button, StickyFooter, ThemeProvider, useTheme, withHaptic } from '@/ui'

import { useOfferPage } from '../load/offerPage'
import { BuyerButtons } from '../negotiation/BuyerButtons'
import { Explanations } from '../price/Explanations'
import { PriceColumn } from '../price/Price'
import { OwnerBadge } from '../seller/OwnerBadge'
import { SellerCard } from '../seller/SellerCard'
import { CollapsingView, useIsRead } from './CollapsingView'

type BottomBarProps = {
  scrollY: SharedValue<number>
  onHeight: (height: number) => void
  /** Replaces the buttons while nothing can be done, and says why. */
  notice: ReactNode
  /** Leaves out the explanations, because they are in the sheet. */
  isShort: boolean
}

/** Price, seller and the viewer's actions. The explanations collapse when the sheet is scrolled. */
export function BottomBar({ scrollY, onHeight, notice, isShort }: BottomBarProps) {
  const { space } = useTheme()
  const isRead = useIsRead(scrollY)
  const { details, isOwner } = useOfferPage()
  const Person = isOwner ? OwnerBadge : SellerCard
  return (
    <StickyFooter onHeight={onHeight}>
      <View style={styles.row}>
        <View style={styles.price}>
          <PriceColumn />
        </View>
        {details && <Person details={details} />}
      </View>
      {!isShort && (
        <CollapsingView isFolded={isRead} gap={space.medium}>
          <Explanations />
        </CollapsingView>
      )}
      {notice ?? (isOwner ? <EditButton /> : <BuyerButtons />)}
    </StickyFooter>
  )
}

function EditButton() {
  const { t } = useI18n()
  const navigation = useNavigation()
  const { isDark, colors } = useTheme()
  const { id } = useOfferPage().listing
  const handleEdit = withHaptic('medium', () => navigation.navigate('EditOffer', { offerId: id }))
  return (
    // Inverts the theme: a light button on a dark page, and vice versa.
    <ThemeProvider mode={isDark ? 'light' : 'dark'}>
      <Button
        title={t('offer.detail.ctas.editOffer')}
        icon={Pencil}
        kind="quiet"
        onPress={handleEdit}
        style={{ backgroundColor: colors.text }}
      />
    </ThemeProvider>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  price: { flexGrow: 1, flexShrink: 1 },
})
