import { Avatar } from '@/ui'

type ContactPeerAvatarProps = { name: string; image: string | null; size?: number }

/** The other side of a direct chat: his picture, else his initials. */
export const ContactPeerAvatar = ({ name, image, size = 46 }: ContactPeerAvatarProps) => (
  <Avatar source={image} initials={initialsFromName(name)} color="success" size={size} isSquare />
)

function initialsFromName(name: string): string {
  const words = name.trim().split(/\s+/).slice(0, 2)
  // A letter may be longer than one unit of the text.
  return words.map(([letter = '']) => letter.toUpperCase()).join('') || '?'
}
