import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { GlassSurface, Segments } from '@/ui'

import { type FavoritesScope, scopeColors } from './scopes'
import { useHomeStore } from './state/homeStore'

/** Switches the favourites view between the user's own listings and his favourites. */
export function ScopeRail({ scope }: { scope: FavoritesScope }) {
  const { t } = useI18n()
  const { showScope } = useHomeStore()
  return (
    <GlassSurface style={styles.rail}>
      <Segments
        options={[
          { value: 'MINE', title: t('radar.home.mineTab'), icon: House },
          { value: 'FAVORITES', title: t('radar.home.favoritesTab'), icon: Heart },
        ]}
        value={scope}
        color={scopeColors[scope]}
        onChange={next => {
          haptic('selection')
          showScope(next)
        }}
      />
    </GlassSurface>
  )
}

const styles = StyleSheet.create({ rail: { width: '100%', maxWidth: 320, alignSelf: 'center', borderRadius: 15 } })
