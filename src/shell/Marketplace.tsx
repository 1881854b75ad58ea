import { DarkTheme, DefaultTheme, NavigationContainer, type Theme } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'

import { navigate, navigationRef } from '@/core/navigation'
import { type ResolvedTheme, sceneBackground, useResolvedTheme } from '@/core/theme'
import { FloatingChatsDock } from '@/features/messages'
import { AppRatingPrompt } from '@/features/profile'
import { onBackAction } from '@/platform/backAction'
import { Deferred, OverlayHost, SystemBars } from '@/ui'

import { ErrorBoundary } from './layout/ErrorBoundary'
import { RootStack } from './RootStack'
import { useTargetRouting } from './routing'
import { SplashScreen } from './splash'
import { SplashDone, useSplashDone } from './splash/splashDone'
import { launchOptions } from './start/launchOptions'
import { PasskeyLaunchPrompt } from './start/PasskeyLaunchPrompt'
import { SignInAgain } from './start/SignInAgain'
import { usePreloading } from './start/usePreloading'
import { useStartUpWork } from './start/useStartUpWork'

/** The launch animation comes first, and the pages start under it as soon as it stands. */
export function Marketplace() {
  const [splash, setSplash] = useState<'opens' | 'plays' | 'done'>(launchOptions.skipSplash ? 'done' : 'opens')
  const splashDone = splash === 'done'
  const endSplash = () => setSplash('done')
  const theme = useResolvedTheme()
  return (
    <ErrorBoundary onLeave={endSplash}>
      <SplashDone value={splashDone}>
        <SystemBars signs={theme === 'dark' || !splashDone ? 'light' : 'dark'} />
        {splash !== 'opens' && <Pages onLeave={endSplash} />}
        {!splashDone && <SplashScreen onDrawn={() => setSplash('plays')} onFinish={endSplash} />}
      </SplashDone>
    </ErrorBoundary>
  )
}

/**
 * All pages, and what lies above them. When they fail, only what is drawn starts anew: the link or notification that
 * launched the app must not lead back to the page that failed.
 */
function Pages({ onLeave }: { onLeave: () => void }) {
  const splashDone = useSplashDone()
  const handleNavigationReady = useTargetRouting({ splashDone })
  useStartUpWork()
  usePreloading(splashDone)
  useEffect(() => (Platform.OS === 'web' ? onBackAction(goBack) : undefined), [])
  return (
    <ErrorBoundary onLeave={onLeave}>
      <View style={styles.fill}>
        <NavigationContainer
          ref={navigationRef}
          onReady={handleNavigationReady}
          theme={navigationThemes[useResolvedTheme()]}
          linking={noLinking}
          documentTitle={{ enabled: false }}
        >
          <OverlayHost>
            <RootStack />
            <Deferred>
              <AbovePages />
            </Deferred>
          </OverlayHost>
        </NavigationContainer>
      </View>
    </ErrorBoundary>
  )
}

function AbovePages() {
  const splashDone = useSplashDone()
  return (
    <>
      {splashDone && <FloatingChatsDock />}
      {splashDone && <AppRatingPrompt />}
      <PasskeyLaunchPrompt ready={splashDone} onUsePassword={openPasswordSignIn} />
      <SignInAgain />
    </>
  )
}

/** A page that a link or a notification has opened meanwhile opens again after the sign-in. */
function openPasswordSignIn(email: string) {
  const page = navigationRef.getRootState()?.routes.at(-1)
  if (!page) return
  const wanted = page.name !== 'MainTabs' && { wantedPage: { name: page.name, params: page.params } }
  const params = { authIntent: 'login', ...(email && { prefillEmail: email }), ...wanted } as const
  navigate('MainTabs', { screen: 'Profil', params })
}

/** On phones the navigation container listens to the back action by itself. */
function goBack() {
  if (!navigationRef.isReady() || !navigationRef.canGoBack()) return false
  navigationRef.goBack()
  return true
}

// Links go through `useTargetRouting`. By itself the library would turn every tab into a link of the web page.
const noLinking = { enabled: false, prefixes: [] }

const withBackground = (theme: Theme, background: string): Theme => ({
  ...theme,
  colors: { ...theme.colors, background },
})

const navigationThemes: Record<ResolvedTheme, Theme> = {
  light: withBackground(DefaultTheme, sceneBackground.light),
  dark: withBackground(DarkTheme, sceneBackground.dark),
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
