import { Image, type ImageContentFit } from 'expo-image'
import House from 'lucide-react-native/icons/house'
import { type ReactNode, useMemo, useState } from 'react'
import { type DimensionValue, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useOnReconnect } from '@/core/connectivity'

import { Icon, type IconGlyph } from '../Icon'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type PhotoProps = {
  /** A URL, or a bundled asset. */
  source: string | number | null | undefined
  headers?: Record<string, string>
  /** The record's id, in recycled list rows: otherwise the previous record's photo flashes up. */
  recyclingKey?: string
  /** For screen readers; a photo without a label is decorative. */
  label?: string
  fit?: ImageContentFit
  /** Shown if the photo is missing or fails to load. */
  icon?: IconGlyph
  /** Shown instead of `icon`. */
  fallback?: ReactNode
  fadeMs?: number
  /** Blur radius in points. */
  blur?: number
  /** Zoom factor up to which the photo stays sharp. Phones only decode as many pixels as the view needs. */
  detail?: number
  /** Gets the photo's size in pixels. If phones have scaled it down, only the proportions are right. */
  onLoad?: (picture: { width: number; height: number }) => void
  /** Has to set the size, because the view is laid out before the photo has loaded. */
  style?: StyleProp<ViewStyle>
}

const isIphone = Platform.OS === 'ios'

/**
 * Photos come in full size: 50 to 100 MB each once decoded. On iOS, `enforceEarlyResizing` decodes them at the size of
 * their view, and only files are cached. iOS fits the whole photo into the view, so a cropped one needs a larger view
 * (`FILLING_DETAIL`).
 */
const MEMORY = isIphone
  ? ({ cachePolicy: 'disk', enforceEarlyResizing: true } as const)
  : ({ cachePolicy: 'memory-disk' } as const)
const FILLING_DETAIL = isIphone ? 1.5 : 1

export function Photo({
  source,
  headers,
  recyclingKey,
  label,
  fit = 'cover',
  icon = House,
  fallback,
  fadeMs = 200,
  blur,
  detail = fit === 'cover' ? FILLING_DETAIL : 1,
  onLoad,
  style,
}: PhotoProps) {
  const styles = useStyles(createStyles)
  const [failed, setFailed] = useState<PhotoProps['source']>()
  // Memoized by value, because a new `source` object would load the photo again.
  const headerText = headers && JSON.stringify(headers)
  const request = useMemo(
    () =>
      typeof source === 'string' && headerText
        ? { uri: source, headers: JSON.parse(headerText) as Record<string, string> }
        : source,
    [source, headerText],
  )
  useOnReconnect(failed !== undefined, () => setFailed(undefined))
  const hasPicture = Boolean(source) && source !== failed
  const picture = hasPicture && (
    <Image
      source={request}
      recyclingKey={recyclingKey}
      contentFit={fit}
      {...MEMORY}
      transition={fadeMs}
      blurRadius={blur}
      // On the web, `expo-image` drops `alt` once the photo has loaded.
      accessibilityLabel={label ?? ''}
      onLoad={onLoad && (({ source: { width, height } }) => onLoad({ width, height }))}
      onError={() => setFailed(source)}
      style={StyleSheet.absoluteFill}
    />
  )
  const isLaidOutLarger = detail !== 1 && Platform.OS !== 'web'
  return (
    <View style={[styles.frame, style]}>
      {picture && isLaidOutLarger ? <View style={shrunkFrom(detail)}>{picture}</View> : picture}
      {!picture && (fallback ?? <Icon icon={icon} size={26} color="textFaint" />)}
    </View>
  )
}

/** Lays the photo out `factor` times as large and scales it back down, so that more pixels are decoded. */
function shrunkFrom(factor: number): ViewStyle {
  const beyond: DimensionValue = `${-50 * (factor - 1)}%`
  return {
    position: 'absolute',
    top: beyond,
    right: beyond,
    bottom: beyond,
    left: beyond,
    transform: [{ scale: 1 / factor }],
  }
}

export function prefetchPhotos(addresses: readonly string[]) {
  if (Platform.OS === 'web') return void Image.prefetch([...addresses])
  // On phones, `prefetch` would decode each photo in full size. Loading a thumbnail caches the whole file, too.
  for (const address of addresses) Image.loadAsync(address, { maxWidth: 64 }).catch(() => null)
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: colors.fill },
  })
