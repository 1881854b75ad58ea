import Heart from 'lucide-react-native/icons/heart'
import { type StyleProp, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { toggleFavorite, useIsFavorite } from '@/data/favorites'
import { haptic, type HapticKind } from '@/platform/haptics'
import { type AnyColor, Icon, Touchable } from '@/ui'

type HeartSwitchProps = {
  listingId: number
  /** Name of the listing, for screen readers. */
  of: string
  size?: number
  /** Colour of the empty heart. */
  color?: AnyColor
  feedback?: HapticKind
  tabIndex?: 0 | -1
  style?: StyleProp<ViewStyle>
}

/** Adds a listing to the favorites, or removes it. */
export function HeartSwitch({
  listingId,
  of,
  size = 22,
  color = 'textMuted',
  feedback = 'light',
  tabIndex,
  style,
}: HeartSwitchProps) {
  const { t } = useI18n()
  const isFavorite = useIsFavorite(listingId)
  const press = () => {
    haptic(feedback)
    toggleFavorite(listingId)
  }
  return (
    <Touchable
      role="switch"
      label={`${t('radar.home.favoritesTab')}: ${of}`}
      aria-checked={isFavorite}
      tabIndex={tabIndex}
      onPress={press}
      pressedScale={0.8}
      style={style}
    >
      <Icon icon={Heart} size={size} color={isFavorite ? '#FF3B30' : color} isFilled={isFavorite} />
    </Touchable>
  )
}
