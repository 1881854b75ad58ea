import {
  type BottomTabBarButtonProps,
  type BottomTabBarProps,
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs'
import CircleUser from 'lucide-react-native/icons/circle-user-round'
import Heart from 'lucide-react-native/icons/heart'
import Map from 'lucide-react-native/icons/map'
import MessageCircleMore from 'lucide-react-native/icons/message-circle-more'
import { StyleSheet, View } from 'react-native'

import { type TextKey, useI18n } from '@/core/i18n'
import { type MainTabParamList } from '@/core/navigation'
import { useProfileTabBadgeStore, useUnreadBadgeStore } from '@/data/counters'
import { FloatingNextButton } from '@/features/add-offer'
import { LiveEvents } from '@/features/events'
import { useKeyboard } from '@/platform/keyboard'
import { Icon, type IconGlyph, Text, type Theme, useStyles, useTabBarSize, useTheme } from '@/ui'

import { pageLayout } from '../frame/PageFrame'
import { useSplashDone } from '../splash/splashDone'
import { AddOfferNavigator } from './AddOfferNavigator'
import { LuxuryTabBarButton } from './LuxuryTabBarButton'
import { TabBar } from './TabBar'
import { TabBarBackground } from './TabBarBackground'
import { tabPages } from './tabPages'
import { useSessionWork } from './useSessionWork'

const Tabs = createBottomTabNavigator<MainTabParamList>()

/** The home of the app. Its pages stay alive while other tabs are shown. */
export const MainTabs = () => (
  <View id="tabs" style={StyleSheet.absoluteFill}>
    <SessionWork />
    <TabPages />
    <LiveNews />
  </View>
)

/** They wait until the launch animation has ended. */
const LiveNews = () => useSplashDone() && <LiveEvents />

/** Apart from the tabs, which needn't be drawn again for each answer of the service. */
function SessionWork() {
  useSessionWork()
  return null
}

function TabPages() {
  const { t } = useI18n()
  const { colors } = useTheme()
  const styles = useStyles(createStyles)
  const { isShown: isKeyboardShown } = useKeyboard()
  const { height, foot } = useTabBarSize()
  const unreadCount = useUnreadBadgeStore(
    ({ unreadDealCount, unreadContactCount }) => unreadDealCount + unreadContactCount,
  )
  const pendingCount = useProfileTabBadgeStore(state => state.profilePendingCount)

  const tab = (title: TextKey, icon: IconGlyph, size: number, count = 0): BottomTabNavigationOptions => {
    const label = t(title)
    const badge = badgeOf(count)
    return {
      title: label,
      tabBarLabel: ({ color }) => (
        <Text color={color} numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      ),
      tabBarAccessibilityLabel: badge === undefined ? label : `${label}, ${badge}`,
      tabBarIcon: ({ color }) => <Icon icon={icon} size={size} color={color} />,
      tabBarBadge: badge,
    }
  }

  return (
    <Tabs.Navigator
      detachInactiveScreens={false}
      tabBar={renderTabBar}
      screenLayout={pageLayout}
      screenOptions={({ route }) => ({
        headerShown: false,
        animation: 'shift',
        tabBarButton: renderTabButton,
        tabBarBackground: renderBackground,
        tabBarActiveTintColor: colors.accent,
        tabBarInactiveTintColor: colors.textMuted,
        tabBarStyle: [
          styles.bar,
          { height, paddingBottom: foot },
          (isKeyboardShown || hidesTabBar(route)) && styles.hidden,
        ],
        tabBarItemStyle: styles.item,
        tabBarBadgeStyle: styles.badge,
      })}
    >
      <Tabs.Screen name="Radar" component={tabPages.Radar} options={tab('tabs.radar', Map, 26)} />
      <Tabs.Screen
        name="Ulubione"
        component={tabPages.Ulubione}
        initialParams={{ favoritesOnly: true, favoritesScope: 'MINE' }}
        options={tab('tabs.favorites', Heart, 24)}
      />
      <Tabs.Screen
        name="Dodaj"
        component={AddOfferNavigator}
        options={{ tabBarButton: renderAddButton, tabBarItemStyle: styles.middle }}
      />
      <Tabs.Screen
        name="Wiadomości"
        component={tabPages.Wiadomości}
        options={tab('tabs.messages', MessageCircleMore, 23, unreadCount)}
      />
      <Tabs.Screen
        name="Profil"
        component={tabPages.Profil}
        options={tab('tabs.profile', CircleUser, 28, pendingCount)}
      />
    </Tabs.Navigator>
  )
}

// The tab bar calls these as plain functions, so the hooks have to be in components of their own.
const renderTabButton = (props: BottomTabBarButtonProps) => <LuxuryTabBarButton {...props} />
const renderAddButton = (props: BottomTabBarButtonProps) => <FloatingNextButton {...props} />
const renderTabBar = (props: BottomTabBarProps) => <TabBar {...props} />
const renderBackground = () => <TabBarBackground />

const hidesTabBar = ({ params }: { params?: MainTabParamList['Radar'] | object }) =>
  params !== undefined && 'hidesTabBar' in params && params.hidesTabBar === true

const badgeOf = (count: number) => (count > 99 ? '99+' : count > 0 ? count : undefined)

const createStyles = ({ isDark }: Theme) =>
  StyleSheet.create({
    bar: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      paddingTop: 10,
      borderTopWidth: 0,
      backgroundColor: 'transparent',
      boxShadow: `0px -8px 22px rgba(0,0,0,${isDark ? 0.45 : 0.1})`,
      zIndex: 100,
    },
    hidden: { display: 'none' },
    item: { marginHorizontal: 2, borderRadius: 20 },
    // The add button and its menu rise above the other tabs.
    middle: { zIndex: 110 },
    label: { marginTop: 1, fontSize: 11, lineHeight: 14, fontWeight: '700', letterSpacing: -0.15 },
    badge: {
      minWidth: 18,
      height: 18,
      paddingHorizontal: 5,
      paddingVertical: 2,
      borderRadius: 9,
      backgroundColor: '#FF3B30',
      color: '#ffffff',
      fontFamily: 'System',
      fontSize: 11,
      lineHeight: 14,
      fontWeight: '700',
    },
  })
