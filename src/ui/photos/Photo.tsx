import { Image, type ImageContentFit } from 'expo-image'
import House from 'lucide-react-native/icons/house'
import { type ReactNode, useMemo, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useConnectionReturn } from '@/core/connection'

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
  /** Hears how large the picture itself is. */
  onLoad?: (picture: { width: number; height: number }) => void
  /** Gives the frame its size, known before the picture is there. */
  style?: StyleProp<ViewStyle>
}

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
  useConnectionReturn(failed !== undefined, () => setFailed(undefined))
  const hasPicture = Boolean(source) && source !== failed
  return (
    <View style={[styles.frame, style]}>
      {hasPicture ? (
        <Image
          source={request}
          recyclingKey={recyclingKey}
          contentFit={fit}
          cachePolicy="memory-disk"
          transition={fadeMs}
          blurRadius={blur}
          alt={label ?? ''}
          onLoad={onLoad && (({ source: { width, height } }) => onLoad({ width, height }))}
          onError={() => setFailed(source)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        (fallback ?? <Icon icon={icon} size={26} color="textFaint" />)
      )}
    </View>
  )
}

/** Has photos at hand that are likely to be shown next. */
export const loadPhotosAhead = (addresses: readonly string[]) =>
  void Image.prefetch([...addresses], 'memory-disk').catch(() => false)

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: colors.fill },
  })
