import { createContext, memo, useContext } from 'react'

import { t } from '@/core/i18n'
import { type Attachment, formatBytes, isPdf, isSound } from '@/domain/attachments'
import { type DealMessage, formatDealDate } from '@/domain/deals'
import { links } from '@/platform/links'
import { type AudioPlayer } from '@/platform/media'
import { AttachmentCard, ChatBubble, showDialog } from '@/ui'

/** Audio player shared by all messages: starting a sound stops the one before. */
export const PlayerContext = createContext<AudioPlayer>({ playingUri: null, toggle: async () => {} })

export const DealMessageRow = memo(function DealMessageRow(props: { message: DealMessage; isMine: boolean }) {
  const { isMine, message } = props
  const { text, createdAt, isRead, attachment } = message
  return (
    <ChatBubble
      isMine={isMine}
      sender={senderOf(message)}
      text={text}
      time={formatDealDate(createdAt || null, 'time') ?? ''}
      isRead={isRead}
    >
      {attachment && <DealFileCard attachment={attachment} isMine={isMine} />}
    </ChatBubble>
  )
})

const senderOf = ({ senderName }: DealMessage) => senderName || t('dealroom.chat.otherParty')

/** Text that screen readers announce for a new message. */
export const readOutMessage = (message: DealMessage) =>
  `${senderOf(message)}: ${message.text || (message.attachment?.name ?? '')}`

function DealFileCard({ attachment, isMine }: { attachment: Attachment; isMine: boolean }) {
  const { name, size, url } = attachment
  const card = { name, details: formatBytes(size), isMine }
  if (isSound(attachment)) return <SoundCard {...card} url={url} />
  return <AttachmentCard {...card} kind={isPdf(attachment) ? 'pdf' : 'file'} onOpen={() => void openFile(url)} />
}

type SoundCardProps = { name: string; details: string; isMine: boolean; url: string }

function SoundCard({ url, ...card }: SoundCardProps) {
  const { playingUri, toggle } = useContext(PlayerContext)
  const play = () => void toggle(url).catch(() => tell('audioPlay'))
  return <AttachmentCard {...card} kind="audio" isPlaying={playingUri === url} onPlay={play} />
}

async function openFile(url: string) {
  if (!(await links.open(url))) tell('openFile')
}

const tell = (error: 'audioPlay' | 'openFile') =>
  void showDialog({ title: t('common.error'), text: t(`dealroom.chat.errors.${error}`) })
