import { StyleSheet } from 'react-native'

import { t, type TextKey, useI18n } from '@/core/i18n'
import { type Attachment, formatBytes } from '@/domain/attachments'
import { contactAttachmentKind } from '@/domain/messages'
import { links } from '@/platform/links'
import { useAudioPlayer, VideoPlayer } from '@/platform/media'
import { AttachmentCard, AttachmentPicture, showDialog } from '@/ui'

type ContactMessageAttachmentProps = { attachment: Attachment; isMine: boolean }

/** The file of a message: pictures and videos show in place, sounds play, the rest opens outside of the app. */
export function ContactMessageAttachment({ attachment, isMine }: ContactMessageAttachmentProps) {
  const { t } = useI18n()
  const { url, name, size } = attachment
  const kind = contactAttachmentKind(attachment)
  const withSize = (text: string) => (size > 0 ? `${text} · ${formatBytes(size)}` : text)
  const open = () => void openOutside(url)

  if (kind === 'image') return <AttachmentPicture source={url} name={withSize(name)} isMine={isMine} onOpen={open} />
  if (kind === 'video') {
    return (
      <AttachmentPicture name={name} isMine={isMine}>
        <VideoPlayer uri={url} accessibilityLabel={name} style={StyleSheet.absoluteFill} />
      </AttachmentPicture>
    )
  }
  const details = withSize(t(`contact.attachment.kinds.${kind}`))
  if (kind === 'audio') return <Sound url={url} name={name} details={details} isMine={isMine} />
  return <AttachmentCard kind={kind} name={name} details={details} isMine={isMine} onOpen={open} />
}

type SoundProps = { url: string; name: string; details: string; isMine: boolean }

function Sound({ url, ...card }: SoundProps) {
  const { playingUri, toggle } = useAudioPlayer()
  const play = () => void toggle(url).catch(() => tell('contact.attachment.playFailed'))
  return <AttachmentCard {...card} kind="audio" onPlay={play} isPlaying={playingUri === url} />
}

async function openOutside(url: string) {
  if (!(await links.open(url))) tell('contact.attachment.openFailed')
}

const tell = (text: TextKey) => void showDialog({ title: t('common.error'), text: t(text) })
