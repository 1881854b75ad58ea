import { initialsOf } from '@/domain/profiles'
import { Avatar } from '@/ui'

type ContactPeerAvatarProps = { name: string; image: string | null; size?: number }

/** The other user's picture in a direct chat, or else the initials. */
export const ContactPeerAvatar = ({ name, image, size = 46 }: ContactPeerAvatarProps) => (
  <Avatar source={image} initials={initialsOf(name)} color="success" size={size} isSquare />
)
