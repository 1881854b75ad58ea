/*
 * Demonstrates the chat components with a long made-up conversation. `Chat` keeps the messages,
 * the draft, the typing state and the raised bubble, and its buttons and input append to the list.
 * What the chat view gets besides these is defined outside the component or memoized, so that it
 * stays the same from render to render and doesn't cause needless work.
 */
import Paperclip from 'lucide-react-native/icons/paperclip'
import { useCallback, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button } from '../Button'
import { Card } from '../Card'
import { AttachmentCard, AttachmentPicture } from '../chat/AttachmentCard'
import { ChatBubble } from '../chat/ChatBubble'
import { ChatInput } from '../chat/ChatInput'
import { ChatView } from '../chat/ChatView'
import { IconButton } from '../IconButton'
import { Pill } from '../indicators/Pill'
import { Text } from '../Text'
import { ThemeProvider } from '../theme/ThemeProvider'
import { Row } from './Row'
import { samplePhoto } from './samplePhoto'
import { type ShowroomSection } from './Showroom'

type Message = { id: number; isMine: boolean; text: string; isRead: boolean }

const words = (
  'Dzień dobry, czy oferta jest nadal aktualna? Chętnie obejrzę mieszkanie w przyszłym tygodniu, ' +
  'najlepiej po godzinie siedemnastej.'
).split(' ')
/**
 * The number of words depends on the id, which gives bubbles of varied but repeatable height.
 * There are 17 words, so id 3 gets 1 + 21 % 17 = 5 of them. Only a missing text is replaced by the
 * sample; an empty one stays empty.
 */
const makeMessage = (id: number, text = words.slice(0, 1 + ((id * 7) % words.length)).join(' ')): Message => ({
  id,
  isMine: id % 3 === 0,
  text: `${id}. ${text}`,
  isRead: true,
})

const isMine = (message: Message) => message.isMine
const keyOf = ({ id }: Message) => String(id)
const readOut = ({ text }: Message) => `Beata Mazur: ${text}`
const header = (
  <Card style={{ margin: 16, marginTop: 0 }}>
    <Text variant="label">Ustalenia cenowe</Text>
  </Card>
)

/**
 * The ids lie near 999, the last one at the start, so the attachments are close to the end where
 * the chat opens. Other messages get undefined and thus no attachment.
 */
function attachmentOf(id: number, mine: boolean) {
  if (id === 990)
    return (
      <AttachmentCard
        kind="pdf"
        name="umowa-przedwstępna.pdf"
        details="PDF · 20.0 KB"
        isMine={mine}
        onOpen={() => {}}
      />
    )
  if (id === 993)
    return <AttachmentCard kind="audio" name="nagranie.m4a" details="Audio · 1.2 MB" isMine={mine} onPlay={() => {}} />
  // The only one of the four from the other person, as 995 isn't divisible by 3.
  if (id === 995) return <AttachmentCard kind="audio" name="głos.mp3" isPlaying isMine={mine} onPlay={() => {}} />
  if (id === 996)
    return <AttachmentPicture source={samplePhoto} name="dom.jpg · 1.1 MB" isMine={mine} onOpen={() => {}} />
}

/** A chat with 1,000 messages, to check that it opens at its end and re-renders only what changes. */
function Chat() {
  // Passed as a function so that the messages are made once and not on every render.
  const [messages, setMessages] = useState(() => Array.from({ length: 1000 }, (_, id) => makeMessage(id)))
  // Above 20 characters, a pill appears over the input, to show that it can grow.
  const [draft, setDraft] = useState('')
  const [isPeerTyping, setIsPeerTyping] = useState(true)
  const [raised, setRaised] = useState<number>()
  // The length of the list serves as the next id, 1000 at first. This stays unique as long as no
  // message is ever removed. Taking the list from the updater lets quick presses add up.
  const add = (mine: boolean, text?: string) =>
    setMessages(list => [...list, { ...makeMessage(list.length, text), isMine: mine, isRead: false }])
  // Only a change of the raised bubble makes a new function; typing a draft or adding a message
  // keeps the old one.
  const renderMessage = useCallback(
    ({ id, isMine: mine, text, isRead }: Message) => (
      <ChatBubble
        isMine={mine}
        sender="Beata Mazur"
        text={text}
        time="09:05"
        isRead={isRead}
        reactions={id % 10 === 8 ? '❤️ 😂' : undefined}
        isRaised={id === raised}
        onLongPress={() => setRaised(id)}
      >
        {attachmentOf(id, mine)}
      </ChatBubble>
    ),
    [raised],
  )
  return (
    <>
      <Row>
        <Button title="Gets a message" size="small" kind="soft" onPress={() => add(false)} />
        <Button title="Peer types" size="small" kind="soft" onPress={() => setIsPeerTyping(!isPeerTyping)} />
      </Row>
      <View style={styles.chat}>
        <ChatView
          messages={messages}
          keyOf={keyOf}
          isMine={isMine}
          readOut={readOut}
          renderMessage={renderMessage}
          isPeerTyping={isPeerTyping}
          header={header}
        >
          <ChatInput
            value={draft}
            onChange={setDraft}
            onSend={() => {
              add(true, draft)
              setDraft('')
            }}
            placeholder="Napisz wiadomość"
            left={<IconButton icon={Paperclip} label="Attach" size={40} color="textMuted" onPress={() => {}} />}
            above={draft.length > 20 && <Pill title="plan.pdf" icon={Paperclip} />}
          />
        </ChatView>
      </View>
    </>
  )
}

export const chatSections: ShowroomSection[] = [
  { title: 'Chat', render: Chat },
  {
    title: 'Chat in its own dark colours',
    // The inner provider overrides the theme of the page for this chat, which also has its own
    // messages and draft.
    render: () => (
      <ThemeProvider mode="dark">
        <Chat />
      </ThemeProvider>
    ),
  },
]

/**
 * The page itself scrolls and sets no limit to the height, so the chat needs a fixed one to scroll
 * within.
 */
const styles = StyleSheet.create({ chat: { height: 560, borderRadius: 20, overflow: 'hidden' } })
