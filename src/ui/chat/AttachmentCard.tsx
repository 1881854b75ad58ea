import File from 'lucide-react-native/icons/file'
import FileText from 'lucide-react-native/icons/file-text'
import Music from 'lucide-react-native/icons/music'
import Pause from 'lucide-react-native/icons/pause'
import Play from 'lucide-react-native/icons/play'
import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'

import { Icon } from '../Icon'
import { Photo } from '../photos/Photo'
import { Text } from '../Text'
import { Touchable } from '../Touchable'
import { useChatColors } from './chatColors'

export type AttachmentCardProps = {
  kind: 'pdf' | 'audio' | 'file'
  name: string
  /** Under the name: the kind and the size. */
  details?: string
  /** In the reader's own bubble. */
  isMine: boolean
  /** Opens the file. */
  onOpen?: () => void
  /** Plays or pauses a sound. */
  onPlay?: () => void
  isPlaying?: boolean
}

/** A file in a bubble. Pictures and videos that show in place are an `AttachmentPicture`. */
export function AttachmentCard({
  kind,
  name,
  details,
  isMine,
  onOpen,
  onPlay,
  isPlaying = false,
}: AttachmentCardProps) {
  const { t } = useI18n()
  const colors = useChatColors()
  const text = isMine ? '#000000' : colors.textPeer
  const isRed = kind === 'pdf' && !isMine
  const content = (
    <>
      <View style={[styles.icon, { backgroundColor: isRed ? 'rgba(255,59,48,0.16)' : wellOf(isMine) }]}>
        <Icon icon={icons[kind]} color={isRed ? '#FF3B30' : text} />
      </View>
      <View style={styles.texts}>
        <Text variant="label" color={text} numberOfLines={1}>
          {name}
        </Text>
        {details !== undefined && <Details text={details} isMine={isMine} />}
      </View>
      {onPlay && (
        <Touchable
          label={t(isPlaying ? 'common.chat.pause' : 'common.chat.play', { name })}
          onPress={onPlay}
          hitSlop={6}
          style={[styles.play, { backgroundColor: isMine ? 'rgba(0,0,0,0.14)' : colors.primary }]}
        >
          <Icon icon={isPlaying ? Pause : Play} size={16} color={isMine ? '#000000' : '#FFFFFF'} isFilled />
        </Touchable>
      )}
    </>
  )
  if (!onOpen) return <View style={styles.card}>{content}</View>
  return (
    <Touchable label={details === undefined ? name : `${name}, ${details}`} onPress={onOpen} style={styles.card}>
      {content}
    </Touchable>
  )
}

export type AttachmentPictureProps = {
  /** URL of a picture, which is cropped to fit. */
  source?: string
  /** In place of a picture: a video player. */
  children?: ReactNode
  /** Shown under the picture. */
  name: string
  isMine: boolean
  onOpen?: () => void
}

/** A picture or a video that shows in its bubble. */
export function AttachmentPicture({ source, children, name, isMine, onOpen }: AttachmentPictureProps) {
  const content = (
    <>
      {children ? (
        <View style={[styles.picture, styles.video]}>{children}</View>
      ) : (
        <Photo source={source} style={styles.picture} />
      )}
      <Details text={name} isMine={isMine} />
    </>
  )
  if (!onOpen) return <View style={styles.pictureCard}>{content}</View>
  return (
    <Touchable label={name} onPress={onOpen} style={styles.pictureCard}>
      {content}
    </Touchable>
  )
}

function Details({ text, isMine }: { text: string; isMine: boolean }) {
  const colors = useChatColors()
  return (
    <Text variant="caption" color={isMine ? 'rgba(0,0,0,0.55)' : colors.textMuted} numberOfLines={1}>
      {text}
    </Text>
  )
}

const icons = { pdf: FileText, audio: Music, file: File }
const wellOf = (isMine: boolean) => (isMine ? 'rgba(0,0,0,0.1)' : 'rgba(118,118,128,0.2)')

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10, width: 240, maxWidth: '100%', marginVertical: 4 },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  texts: { flex: 1 },
  play: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17 },
  pictureCard: { maxWidth: '100%', gap: 6, marginVertical: 4 },
  picture: { width: 240, maxWidth: '100%', aspectRatio: 4 / 3, borderRadius: 14 },
  video: { width: 260, aspectRatio: 26 / 18, overflow: 'hidden', backgroundColor: '#000000' },
})
