import { Image, type ImageContentFit } from 'expo-image'
import House from 'lucide-react-native/icons/house'
import { type ReactNode, useMemo, useState } from 'react'
import { type DimensionValue, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useOnReconnect } from '@/core/connectivity'

import { Icon, type IconGlyph } from '../Icon'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type PhotoProps = {
  /** An address, or a file of the app. */
  source: string | number | null | undefined
  /** Sent with the request. */
  headers?: Record<string, string>
  /** In rows that are reused: the id of the record, so that no other record's photo flashes up. */
  recyclingKey?: string
  /** What the picture shows, for screen readers; a picture without a label is decoration. */
  label?: string
  fit?: ImageContentFit
  /** Stands in for a picture that is missing or can't be loaded. */
  icon?: IconGlyph
  /** In place of the icon. */
  fallback?: ReactNode
  fadeMs?: number
  /** Blurs the picture, by so many points. */
  blur?: number
  /** How far it can be enlarged and stay sharp: phones keep no more of a picture than its frame shows. */
  detail?: number
  /** Hears how large the picture itself is, or at least its proportions. */
  onLoad?: (picture: { width: number; height: number }) => void
  /** Gives the frame its size, known before the picture is there. */
  style?: StyleProp<ViewStyle>
}

const isIphone = Platform.OS === 'ios'

/**
 * Photos come in full size: 50 to 100 MB each once they are unpacked. iPhones are told to unpack them no larger than they
 * are shown, and to keep only files. They fit the whole photo into its view; one that fills its frame needs more.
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
  // The same request object as long as it asks for the same: a new one would load the picture again.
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
      // In browsers the package forgets `alt` once the photo itself shows.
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

/** So many times as large as the frame, and drawn at its size. */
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

/** Has photos at hand that are likely to be shown next. */
export function prefetchPhotos(addresses: readonly string[]) {
  if (Platform.OS === 'web') return void Image.prefetch([...addresses])
  // Phones would unpack each in full. A small copy of it brings the file, too.
  for (const address of addresses) Image.loadAsync(address, { maxWidth: 64 }).catch(() => null)
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: colors.fill },
  })
