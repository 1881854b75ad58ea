import { type BottomTabBarProps } from '@react-navigation/bottom-tabs'
import { CommonActions, NavigationProvider } from '@react-navigation/native'
import { memo } from 'react'
import { Platform, StyleSheet, View, type ViewProps } from 'react-native'

import { type MainTabParamList } from '@/core/navigation'
import { FloatingNextButton } from '@/features/add-offer'
import { LiveTicker } from '@/features/events'
import { useKeyboard } from '@/platform/keyboard'
import { GlassSurface, inertIf, type Theme, useStyles, useTabBarInset, useTabBarSize, useTheme } from '@/ui'

import { useSplashDone } from '../splash/splashDone'
import { TabButton, tabId } from './TabButton'

type TabBarProps = Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'>

/**
 * The tab bar with the news ticker, which is above the pages, below the add button, and hides with the bar. React
 * Navigation's own tab bar renders three times as many views, which would delay the first screen.
 */
export const TabBar = memo(function TabBar({ state, descriptors, navigation }: TabBarProps) {
  const styles = useStyles(createStyles)
  const { isDark } = useTheme()
  const { height, foot } = useTabBarSize()
  const { isShown: isKeyboardShown } = useKeyboard()
  const hasStarted = useSplashDone()
  const isHidden = isKeyboardShown || hidesTabBar(state.routes[state.index]!)

  const press = (route: (typeof state.routes)[number], isOpen: boolean) => {
    const event = navigation.emit({
      type: 'tabPress',
      target: route.key,
      canPreventDefault: true,
      data: { behavior: { scrollToTop: isOpen, popToTop: isOpen } },
    })
    if (isOpen || event.defaultPrevented) return
    navigation.dispatch({ ...CommonActions.navigate(route.name, route.params), target: state.key })
  }
  return (
    <>
      {hasStarted && <LiveTicker isHidden={isHidden} />}
      {/* High enough for the add button: on Android, touches outside of a parent view don't reach its children. */}
      <View
        {...inertIf(isHidden)}
        pointerEvents={isHidden ? 'none' : 'box-none'}
        style={[styles.place, { height: useTabBarInset(), paddingBottom: foot }, isHidden && styles.hidden]}
      >
        <View style={[styles.bar, { height }]}>
          <GlassSurface blursLater intensity={isDark ? 62 : 78} style={styles.ground} />
        </View>
        {isWeb && <View {...listOfTabs(state.routes)} />}
        <View role={isWeb ? undefined : 'tablist'} pointerEvents="box-none" style={styles.tabs}>
          {state.routes.map((route, index) => {
            const isOpen = index === state.index
            const tab = { isOpen, onPress: () => press(route, isOpen) }
            if (route.name !== 'Dodaj') {
              return (
                <TabButton key={route.key} {...tab} name={route.name as Exclude<keyof MainTabParamList, 'Dodaj'>} />
              )
            }
            return (
              <NavigationProvider key={route.key} route={route} navigation={descriptors[route.key]!.navigation}>
                <FloatingNextButton onPress={tab.onPress} />
              </NavigationProvider>
            )
          })}
        </View>
      </View>
    </>
  )
})

const isWeb = Platform.OS === 'web'

/** On the web, a `tablist` may only contain tabs. `aria-owns` leaves out the add button between them. */
const listOfTabs = (routes: readonly { name: string }[]) =>
  ({
    role: 'tablist',
    'aria-owns': routes.flatMap(({ name }) => (name === 'Dodaj' ? [] : tabId(name))).join(' '),
  }) as ViewProps

const hidesTabBar = ({ params }: { params?: MainTabParamList['Radar'] | object }) =>
  params !== undefined && 'hidesTabBar' in params && params.hidesTabBar === true

const createStyles = ({ isDark }: Theme) =>
  StyleSheet.create({
    place: { position: 'absolute', left: 0, right: 0, bottom: 0, zIndex: 100 },
    // Not `display: 'none'`: iOS would recycle the native views, and the add button would lose its gesture.
    hidden: { opacity: 0 },
    bar: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      boxShadow: `0px -8px 22px rgba(0,0,0,${isDark ? 0.45 : 0.1})`,
    },
    ground: { flex: 1, borderWidth: 0 },
    tabs: { flex: 1, flexDirection: 'row', alignItems: 'flex-end' },
  })
