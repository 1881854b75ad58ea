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

/** Renders the launch animation first. The pages start under it once it is on the screen. */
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
 * All pages, and the layers above them. After an error, only the UI restarts, not the routing: otherwise the link or
 * notification that launched the app would lead back to the failed page.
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

/** If a link or notification has opened a page meanwhile, the sign-in leads back to it. */
function openPasswordSignIn(email: string) {
  const page = navigationRef.getRootState()?.routes.at(-1)
  if (!page) return
  const wanted = page.name !== 'MainTabs' && { wantedPage: { name: page.name, params: page.params } }
  const params = { authIntent: 'login', ...(email && { prefillEmail: email }), ...wanted } as const
  navigate('MainTabs', { screen: 'Profil', params })
}

/** Web only: on phones, the navigation container handles the back action. */
function goBack() {
  if (!navigationRef.isReady() || !navigationRef.canGoBack()) return false
  navigationRef.goBack()
  return true
}

// Links go through `useTargetRouting`. React Navigation's own linking would turn tabs into `<a>` elements on the web.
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
