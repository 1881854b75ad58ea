import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import LayoutGrid from 'lucide-react-native/icons/layout-grid'
import Map from 'lucide-react-native/icons/map'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { GlassSurface, SegmentedControl, type SegmentedControlProps, useTheme, withAlpha, withHaptic } from '@/ui'

import { type FavoritesScope, scopeColors, scopeInk } from '../scopes'
import { useHome, useHomeStore } from '../state/homeStore'

const GALLERY_COLOR = '#6366F1'

/** Switches the radar's tab between its map and the gallery. */
export function BrowseRail() {
  const { t } = useI18n()
  const mode = useHome(state => state.browseMode)
  const store = useHomeStore()
  return (
    <Rail
      options={[
        { value: 'RADAR', title: t('radar.home.browseModeRadar'), icon: Map },
        { value: 'GALLERY', title: t('radar.home.browseModeGallery'), icon: LayoutGrid },
      ]}
      value={mode}
      {...(mode === 'RADAR'
        ? { color: withAlpha(scopeColors.MINE, 0.16), ink: 'accent' }
        : { color: withAlpha(GALLERY_COLOR, 0.18), ink: GALLERY_COLOR })}
      onChange={next => (next === 'GALLERY' ? store.showGallery() : store.showMap())}
    />
  )
}

/** Switches the favorites view between the user's own listings and the favorites. */
export function ScopeRail({ scope }: { scope: FavoritesScope }) {
  const { t } = useI18n()
  const theme = useTheme()
  const { showScope } = useHomeStore()
  return (
    <Rail
      options={[
        { value: 'MINE', title: t('radar.home.mineTab'), icon: House },
        { value: 'FAVORITES', title: t('radar.home.favoritesTab'), icon: Heart },
      ]}
      value={scope}
      color={withAlpha(scopeColors[scope], 0.16)}
      ink={scopeInk(scope, theme)}
      onChange={showScope}
    />
  )
}

function Rail<Value extends string>({ onChange, ...segments }: SegmentedControlProps<Value>) {
  return (
    <GlassSurface style={styles.rail}>
      <SegmentedControl {...segments} onChange={withHaptic('selection', onChange)} />
    </GlassSurface>
  )
}

const styles = StyleSheet.create({ rail: { width: '100%', maxWidth: 280, borderRadius: 15 } })
