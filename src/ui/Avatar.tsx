import User from 'lucide-react-native/icons/user-round'

import { type IconGlyph } from './Icon'
import { Photo } from './Photo'

export type AvatarProps = {
  source: string | null | undefined
  size?: number
  /** For someone without a picture. */
  icon?: IconGlyph
  label?: string
}

export function Avatar({ source, size = 44, icon = User, label }: AvatarProps) {
  return (
    <Photo source={source} icon={icon} label={label} style={{ width: size, height: size, borderRadius: size / 2 }} />
  )
}
