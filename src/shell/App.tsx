import { Dimensions, Platform, StyleSheet } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { RELEASE_BUILD_FINGERPRINT } from '@/core/buildFingerprint'
import { I18nProvider } from '@/core/i18n'
import { installForegroundNotificationHandler } from '@/core/push'
import { hideSplashScreen } from '@/platform/splashScreen'
import { lazyWithPreload, ThemeProvider } from '@/ui'

import { ErrorBoundary } from './layout/ErrorBoundary'
import { Marketplace } from './Marketplace'
import { launchOptions } from './start/launchOptions'

// Not read by any code: shows developers which build is running.
Object.assign(globalThis, { __BRV_RELEASE_BUILD_FINGERPRINT: RELEASE_BUILD_FINGERPRINT })
installForegroundNotificationHandler()
// The system's splash screen disappears with the first render, so its fade has to be set before.
hideSplashScreen(400)

// For development. Phones can't open the showroom, so their bundles leave it out.
const Showroom =
  Platform.OS === 'web' ? lazyWithPreload(async () => (await import('./showroom/ShowroomPage')).ShowroomPage) : null

const leaveShowroom = () => window.location.assign('/')

export const App = () => (
  <GestureHandlerRootView style={styles.fill}>
    <SafeAreaProvider initialMetrics={initialWindowMetrics ?? wholeWindow}>
      <I18nProvider>
        <ThemeProvider>
          {Showroom && launchOptions.showsShowroom ? (
            <ErrorBoundary onLeave={leaveShowroom}>
              <Showroom />
            </ErrorBoundary>
          ) : (
            <Marketplace />
          )}
        </ThemeProvider>
      </I18nProvider>
    </SafeAreaProvider>
  </GestureHandlerRootView>
)

/**
 * For browsers, where `initialWindowMetrics` is null. Without these values, nothing would render until the insets are
 * measured.
 */
const wholeWindow = {
  frame: { x: 0, y: 0, ...Dimensions.get('window') },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
