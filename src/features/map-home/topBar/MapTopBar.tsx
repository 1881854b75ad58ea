import Map from 'lucide-react-native/icons/map'
import Search from 'lucide-react-native/icons/search'
import { memo, type ReactNode, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { isAdvancedSearchActive } from '@/domain/search'
import { transactionLook } from '@/listing-ui'
import {
  Deferred,
  GlassSurface,
  Icon,
  type IconGlyph,
  spring,
  type Theme,
  Touchable,
  useIsLandscape,
  useIsNarrow,
  useStyles,
  useTheme,
  withHaptic,
} from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { glassTint, scopeColors } from '../scopes'
import { useHome, useHomeStore } from '../state/homeStore'
import { JellyReveal } from './JellyReveal'
import { RadarPill } from './RadarPill'
import { BrowseRail, ScopeRail } from './Rails'
import { FavoritesPill, ListingsPill } from './ScopePills'

/** Floats over the map: map type, current view and search. */
export const MapTopBar = memo(function MapTopBar({
  top,
  navigation,
}: Pick<RadarHomeProps, 'navigation'> & { top: number }) {
  const scope = useHome(state => state.scope)
  const isGallery = useHome(state => state.browseMode === 'GALLERY')
  const part = useIsLandscape() ? styles.half : styles.whole
  return (
    <View pointerEvents="box-none" style={[styles.bar, useIsNarrow() && styles.narrow, { top }]}>
      <MapTypeButton />
      <Entrance view={scope}>
        <View pointerEvents="box-none" style={part}>
          {scope ? <ScopeRail scope={scope} /> : <BrowseRail />}
        </View>
        {scope ? (
          <JellyReveal key={scope} visible style={part}>
            {scope === 'FAVORITES' ? <FavoritesPill /> : <ListingsPill navigation={navigation} />}
          </JellyReveal>
        ) : (
          !isGallery && (
            <JellyReveal visible style={part}>
              <RadarPill />
            </JellyReveal>
          )
        )}
      </Entrance>
      <SearchButton />
    </View>
  )
})

/** Animates the middle of the bar for each new view. */
function Entrance({ view, children }: { view: string | null; children: ReactNode }) {
  const isSideways = useIsLandscape()
  const opacity = useSharedValue(0)
  const drop = useSharedValue(0)
  const scale = useSharedValue(1)
  useEffect(() => {
    opacity.set(0)
    drop.set(view ? 10 : 8)
    scale.set(0.985)
    opacity.set(withTiming(1, { duration: 180 }))
    drop.set(withSpring(0, spring(9, 120)))
    scale.set(withSpring(1, spring(8, 115)))
  }, [view, opacity, drop, scale])
  const entrance = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: drop.get() }, { scale: scale.get() }],
  }))
  return (
    <Animated.View pointerEvents="box-none" style={[styles.middle, isSideways && styles.row, entrance]}>
      <Deferred>{children}</Deferred>
    </Animated.View>
  )
}

function MapTypeButton() {
  const { t } = useI18n()
  const store = useHomeStore()
  const toggle = withHaptic('light', () =>
    store.setState(({ mapType }) => ({ mapType: mapType === 'standard' ? 'hybrid' : 'standard' })),
  )
  return <SideButton icon={Map} label={t('radar.home.mapType')} onPress={toggle} />
}

function SearchButton() {
  const { t } = useI18n()
  const { editSearch } = useHomeStore()
  const scope = useHome(state => state.scope)
  const search = useHome(state => state.search)
  const dot = scope ? scopeColors[scope] : transactionLook(search.transactionType).color
  return (
    <SideButton
      icon={Search}
      label={t('radar.home.advancedSearch')}
      dot={isAdvancedSearchActive(search) ? dot : undefined}
      onPress={withHaptic('medium', editSearch)}
    />
  )
}

type SideButtonProps = {
  icon: IconGlyph
  label: string
  /** Colour of the dot on the button. Without a colour there is no dot. */
  dot?: string
  onPress: () => void
}

function SideButton({ icon, label, dot, onPress }: SideButtonProps) {
  const theme = useTheme()
  const styles = useStyles(createButtonStyles)
  const scope = useHome(state => state.scope)
  return (
    <Touchable label={label} onPress={onPress} pressedScale={0.9} style={styles.button}>
      <GlassSurface blursLater tint={glassTint(scope, theme)} style={styles.glass}>
        <Icon icon={icon} size={22} color={scope ? scopeColors[scope] : theme.isDark ? '#FFF' : '#1C1C1E'} />
      </GlassSurface>
      {dot && <View style={[styles.dot, { backgroundColor: dot }]} />}
    </Touchable>
  )
}

const SIDE = 50

const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 20, right: 20, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  narrow: { left: 12, right: 12, gap: 8 },
  middle: { flex: 1, gap: 8, maxWidth: 320, alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, maxWidth: 580 },
  whole: { width: '100%', alignItems: 'center' },
  half: { flex: 1, alignItems: 'center' },
})

const createButtonStyles = ({ colors, shadow }: Theme) =>
  StyleSheet.create({
    button: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, boxShadow: shadow.raised },
    glass: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: SIDE / 2 },
    dot: {
      position: 'absolute',
      top: 4,
      right: 4,
      width: 12,
      height: 12,
      borderRadius: 6,
      borderWidth: 2,
      borderColor: colors.surface,
    },
  })
