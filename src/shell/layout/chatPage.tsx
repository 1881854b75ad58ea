/*
 * Puts a sign-in prompt in front of a chat page whose code is loaded lazily. The session store is
 * read in the page itself, so signing in replaces the prompt with the chat, which gets the route's
 * props.
 */
import { useNavigation } from '@react-navigation/native'
import Lock from 'lucide-react-native/icons/lock'
import { type ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { EmptyState, SignInButton, TitledPage } from '@/ui'

import { lazyPage } from './lazyPage'

/** A chat page that asks guests to sign in, because a notification may be tapped long after the sign-out. */
export function chatPage<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  // Made once per route, outside the component. If it were made during rendering, React would see
  // a new component type each time and remount the chat, losing its state.
  const Chat = lazyPage(load)
  return function ChatPage(props: Props) {
    const isGuest = useAuthStore(state => state.user === null)
    return isGuest ? <GuestPage /> : <Chat {...props} />
  }
}

function GuestPage() {
  const { t } = useI18n()
  const navigation = useNavigation()
  return (
    <TitledPage title={t('tabs.messages')} onBack={navigation.goBack}>
      <View style={styles.middle}>
        <EmptyState icon={Lock} title={t('common.chat.signIn')} action={<SignInButton />} />
      </View>
    </TitledPage>
  )
}

const styles = StyleSheet.create({ middle: { flex: 1, justifyContent: 'center', paddingHorizontal: 16 } })
