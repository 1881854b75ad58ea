import { StyleSheet, View } from 'react-native'

import { useScreenFocus } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { asRecord, firstFilled, readId, readText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { chatColors, ChatHeader, SystemBars, ThemeProvider, withHaptic } from '@/ui'

import { DealChat } from './DealChat'
import { DealReader, useIsOnlyReader } from './DealReader'
import { NoSuchDeal } from './Waiting'

type ScreenProps = RootScreenProps<'DealroomChat'>

/** The chat of one deal, in which buyer and owner also agree on a price and a visit. It is dark in both themes. */
export function DealroomChatScreen({ route, navigation }: ScreenProps) {
  const { t } = useI18n()
  const { dealId, ...known } = readRoute(route.params)
  const userId = useAuthStore(state => state.user?.id)
  const isFocused = useScreenFocus()
  // Administrators may read along in the deals of others.
  const Chat = useIsOnlyReader(dealId) ? DealReader : DealChat
  const leave = withHaptic('selection', () => navigation.goBack())
  return (
    <ThemeProvider mode="dark">
      {isFocused && <SystemBars signs="light" />}
      <View style={styles.screen}>
        {dealId === null ? (
          <>
            <ChatHeader title={known.title || t('dealroom.chat.defaultTitle')} onBack={leave} />
            <NoSuchDeal />
          </>
        ) : (
          // `navigate` may reuse an open page for another deal: the key resets its state.
          <Chat key={`${userId}-${dealId}`} dealId={dealId} {...known} onLeave={leave} />
        )}
      </View>
    </ThemeProvider>
  )
}

/** Notifications may nest the parameters in another `params`. */
function readRoute(params: unknown) {
  const [given, wrapped] = [asRecord(params), asRecord(asRecord(params).params)]
  const find = (name: string) => firstFilled(given[name], wrapped[name])
  return { dealId: readId(find('dealId')), offerId: readId(find('offerId')), title: readText(find('title')) }
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: chatColors.dark.background },
})
