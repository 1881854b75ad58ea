import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { haptic } from '@/platform/haptics'
import { GlassSurface, Segments } from '@/ui'

import { type FavoritesScope, scopeColors } from './scopes'

type ScopeRailProps = { scope: FavoritesScope; onChange: (scope: FavoritesScope) => void }

/** Switches the favourites view between the user's own listings and his favourites. */
export function ScopeRail({ scope, onChange }: ScopeRailProps) {
  const { t } = useI18n()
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
          onChange(next)
        }}
      />
    </GlassSurface>
  )
}

const styles = StyleSheet.create({ rail: { width: '100%', maxWidth: 320, alignSelf: 'center', borderRadius: 15 } })
