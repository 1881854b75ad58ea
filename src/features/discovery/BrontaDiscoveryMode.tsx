import ChevronLeft from 'lucide-react-native/icons/chevron-left'
import { useCallback, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId } from '@/core/read'
import { Icon, SystemBars, Text, ThemeProvider, Touchable, useInsets } from '@/ui'

import { GOLD } from './cards/colors'
import { Deck } from './cards/Deck'
import { type DiscoveryCard } from './deck/discoveryCard'
import { createDiscoverySession } from './deck/discoverySession'
import { useDeck } from './deck/useDeck'
import { DislikeReasons } from './DislikeReasons'
import { Toast } from './Toast'

/** One listing after the other: swipe right to like it, left to skip it, up to send the like to its agent. */
export function BrontaDiscoveryMode({ navigation }: RootScreenProps<'BrontaDiscovery'>) {
  const { t } = useI18n()
  const [session] = useState(createDiscoverySession)
  const { isUnreachable } = useDeck(session)
  const isFocused = useScreenFocus()
  const { top, bottom } = useInsets()
  const open = useCallback(
    (card: DiscoveryCard) => {
      session.recordOpened(card)
      navigation.navigate('OfferDetail', { offerId: readId(card.id) ?? card.id })
    },
    [session, navigation],
  )
  return (
    <ThemeProvider mode="dark">
      {isFocused && <SystemBars signs="light" />}
      <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
        <View style={styles.header}>
          <Touchable label={t('common.back')} hitSlop={20} onPress={() => navigation.goBack()} style={styles.back}>
            <Icon icon={ChevronLeft} size={28} />
          </Touchable>
          <View style={styles.titles}>
            <Text role="heading" variant="heading" numberOfLines={1}>
              {t('discovery.title')}
            </Text>
            <Text variant="badge" color={GOLD} style={styles.subtitle}>
              {t('discovery.subtitle')}
            </Text>
          </View>
        </View>
        <Deck session={session} isUnreachable={isUnreachable} onOpen={open} />
        <DislikeReasons session={session} />
        <Toast session={session} />
      </View>
    </ThemeProvider>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: '#040405' },
  header: { flexDirection: 'row', alignItems: 'center', height: 52, paddingHorizontal: 56 },
  back: { position: 'absolute', left: 14, zIndex: 1 },
  titles: { flex: 1, alignItems: 'center' },
  subtitle: { letterSpacing: 2 },
})
