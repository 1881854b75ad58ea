import Heart from 'lucide-react-native/icons/heart'
import House from 'lucide-react-native/icons/house'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { openCalibration, useRadarStore } from '@/features/radar'
import { haptic } from '@/platform/haptics'
import { Icon, LoopingView, useTheme } from '@/ui'

import { type RadarHomeProps } from '../RadarHomeScreen'
import { scopeColors, scopeInk } from '../scopes'
import { GlassPill } from './GlassPill'
import { favoritesWave, heartbeat } from './motions'
import { Waves } from './Waves'

const waves = [favoritesWave]

/** Shows whether notifications about favorites are on. Opens their settings. */
export function FavoritesPill() {
  const { t } = useI18n()
  const theme = useTheme()
  const isOn = useRadarStore(state => state.areFavoritePushesOn)
  const pink = scopeColors.FAVORITES
  return (
    <View style={styles.place}>
      {isOn && <Waves waves={waves} color={pink} />}
      <GlassPill
        title={t('radar.home.deverBrand')}
        status={t(isOn ? 'radar.home.statusLoveLive' : 'radar.home.statusInactive')}
        color={isOn ? pink : '#8E8E93'}
        ink={isOn ? scopeInk('FAVORITES', theme) : 'textMuted'}
        icon={
          <LoopingView motion={isOn && heartbeat}>
            <Icon icon={Heart} size={22} color={isOn ? pink : 'textMuted'} isFilled={isOn} />
          </LoopingView>
        }
        onPress={() => openCalibration('favorites')}
      />
    </View>
  )
}

/** Opens the list of the user's own listings. */
export function ListingsPill({ navigation }: Pick<RadarHomeProps, 'navigation'>) {
  const { t } = useI18n()
  const isSignedIn = useAuthStore(state => state.user !== null)
  const open = () => {
    haptic(isSignedIn ? 'medium' : 'warning')
    navigation.navigate('Profil', { openManageListings: true, ...(!isSignedIn && { authIntent: 'login' }) })
  }
  return (
    <GlassPill
      title={t('radar.home.manageMyPropertiesTitle')}
      status={t('radar.home.manageMyPropertiesSubtitle')}
      color={scopeColors.MINE}
      ink="accent"
      icon={<Icon icon={House} size={22} color="accent" />}
      onPress={open}
    />
  )
}

const styles = StyleSheet.create({ place: { width: '100%', alignItems: 'center' } })
