import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { API_URL } from '@/core/serviceOrigin'
import { parseContactMessageParts } from '@/domain/messages'
import { Button, ChatBubble } from '@/ui'

import { ContactMessageAttachment } from './chat/ContactMessageAttachment'
import { ProfileWriteMessageButton } from './chat/ProfileWriteMessageButton'
import { BlockUserSheet } from './safety/BlockUserSheet'
import { ReportSheet } from './safety/ReportSheet'

type Safety = 'offer' | 'user' | 'block'

function SafetySheets() {
  const [open, setOpen] = useState<Safety>()
  const close = () => setOpen(undefined)
  return (
    <>
      <Button kind="soft" title="Report a listing" onPress={() => setOpen('offer')} />
      <Button kind="soft" title="Report a person" onPress={() => setOpen('user')} />
      <Button kind="soft" title="Block a person" onPress={() => setOpen('block')} />
      <ReportSheet
        visible={open === 'offer' || open === 'user'}
        onClose={close}
        targetType={open === 'offer' ? 'offer' : 'user'}
        targetId={7}
        targetLabel="Mieszkanie z balkonem"
      />
      <BlockUserSheet visible={open === 'block'} onClose={close} userId={7} targetLabel="Jan Kowalski" />
    </>
  )
}

const files = [
  { name: 'salon.jpg', url: `${API_URL}/uploads/salon.jpg`, size: 240_000 },
  { name: 'notatka.mp3', url: `${API_URL}/uploads/notatka.mp3`, size: 90_000 },
  { name: 'umowa.pdf', url: `${API_URL}/uploads/umowa.pdf`, size: 20_480 },
  { name: 'plan.dwg', url: `${API_URL}/uploads/plan.dwg` },
].map(file => parseContactMessageParts(`[[CONTACT_ATTACHMENT]]${JSON.stringify(file)}`).attachment!)

export const messagesShowroom = [
  {
    title: 'Messages: files of a direct chat',
    render: () => (
      <View style={styles.column}>
        {files.map((file, index) => (
          <ChatBubble key={file.url} isMine={index % 2 === 1} sender="Beata Mazur" time="09:05">
            <ContactMessageAttachment attachment={file} isMine={index % 2 === 1} />
          </ChatBubble>
        ))}
      </View>
    ),
  },
  {
    title: 'Messages: report, block, write',
    render: () => (
      <View style={styles.column}>
        <SafetySheets />
        <ProfileWriteMessageButton peerUserId={7} peerName="Jan Kowalski" />
        <ProfileWriteMessageButton peerUserId={7} variant="light" />
      </View>
    ),
  },
]

const styles = StyleSheet.create({ column: { gap: 12 } })
