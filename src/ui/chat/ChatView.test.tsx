import { NavigationContext } from '@react-navigation/native'
import { fireEvent, render, renderHook, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { type LayoutChangeEvent, Platform, ScrollView, View } from 'react-native'

import { fakeAnnounce } from '@/platform/announce/fake'

import { type ListHandle } from '../page/List'
import { ChatBubble } from './ChatBubble'
import { ChatInput } from './ChatInput'
import { ChatView } from './ChatView'
import { isStillAtEnd, type ScrollPlace, useStickToBottom } from './useStickToBottom'

const place = (offset: number, content: number, view = 600): ScrollPlace => ({ offset, content, view })

test.each<[string, ScrollPlace[], boolean]>([
  ['keeps following the end when a message arrives', [place(1400, 2000), place(1400, 2200)], true],
  [
    'keeps following the end when rows above turn out higher than estimated',
    [place(1400, 2000), place(1450, 2200)],
    true,
  ],
  [
    'keeps following the end when the keyboard covers half of the view',
    [place(1400, 2000), place(1400, 2000, 300)],
    true,
  ],
  ['stops following the end when the reader scrolls up', [place(1400, 2000), place(1100, 2000)], false],
  [
    "doesn't follow the end again if the reader scrolls down, but not to the end",
    [place(1400, 2000), place(800, 2000), place(1000, 2000)],
    false,
  ],
  [
    'follows the end again when the reader has scrolled back to it',
    [place(1400, 2000), place(800, 2000), place(1380, 2000)],
    true,
  ],
])('%s', (_, places, expected) => {
  const [isAtEnd] = places.reduce<[boolean, ScrollPlace]>(
    ([wasAtEnd, before], now) => [isStillAtEnd(wasAtEnd, before, now), now],
    [true, place(0, 0)],
  )
  expect(isAtEnd).toBe(expected)
})

test("doesn't scroll away from a header that the reader has expanded, not even for new messages", () => {
  const scrollToEnd = jest.fn()
  const list = { current: { getNativeScrollRef: () => ({ scrollToEnd }) } as unknown as ListHandle<Message> }
  const { followProps } = renderHook(() => useStickToBottom(list, jest.fn())).result.current
  const resize = (header: number, below: number) => followProps.onContentSizeChange(header + below, header)
  resize(300, 200)
  followProps.onLayout({ nativeEvent: { layout: { height: 600 } } } as LayoutChangeEvent)
  scrollToEnd.mockClear()
  resize(600, 200)
  resize(600, 300)
  expect(scrollToEnd).not.toHaveBeenCalled()
  resize(300, 300)
  resize(300, 400)
  expect(scrollToEnd).toHaveBeenCalled()
})

type Message = { id: number; isMine: boolean; text: string }

const drawn = jest.fn()
const keyOf = ({ id }: Message) => String(id)
const isMine = (message: Message) => message.isMine
const renderMessage = ({ text, isMine: mine }: Message) => {
  drawn(text)
  return <ChatBubble isMine={mine} sender="Beata Mazur" text={text} time="09:05" />
}
const chat = (messages: Message[], draft = '') => (
  <ChatView
    messages={messages}
    keyOf={keyOf}
    isMine={isMine}
    readOut={({ text }) => `Beata Mazur: ${text}`}
    renderMessage={renderMessage}
    headerCall="Nowa propozycja"
  >
    <ChatInput value={draft} onChange={() => {}} onSend={() => {}} placeholder="Wiadomość" />
  </ChatView>
)
const newMessages = () => screen.queryByRole('button', { name: 'Nowe wiadomości' })

test('shows a button for new messages while the reader is scrolled up, without re-rendering old ones', () => {
  jest.useFakeTimers()
  const first = { id: 1, isMine: false, text: 'Dzień dobry' }
  const view = render(chat([first]))
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), {
      nativeEvent: { contentOffset: { x: 0, y }, contentSize: { height: 2000 }, layoutMeasurement: { height: 600 } },
    })
  scrollTo(1400)
  scrollTo(200)
  expect(newMessages()).toBeNull()

  view.rerender(chat([first, { id: 2, isMine: false, text: 'Halo?' }]))
  expect(newMessages()).toBeOnTheScreen()
  view.rerender(chat([first, { id: 2, isMine: false, text: 'Halo?' }], 'Już odpisuję'))
  expect(drawn.mock.calls.filter(([text]) => text === first.text)).toHaveLength(1)
  view.rerender(chat([first, { id: 2, isMine: false, text: 'Halo?' }, { id: 3, isMine: true, text: 'Tak' }]))
  expect(fakeAnnounce.said).toEqual(['Beata Mazur: Halo?'])

  scrollTo(1400)
  expect(newMessages()).toBeNull()

  // The button that leads to the header shows while the header is out of view.
  const call = () => screen.queryByRole('button', { name: 'Nowa propozycja' })
  expect(call()).toBeOnTheScreen()
  scrollTo(0)
  expect(call()).toBeNull()
})

test("announces only the latest new messages of others, and none while the page isn't focused", () => {
  const page = { isFocused: jest.fn(() => false), addListener: () => () => {} }
  const messages = Array.from({ length: 9 }, (_, id) => ({ id, isMine: id === 7, text: `${id}` }))
  const draw = (count: number) => (
    <NavigationContext value={page as never}>{chat(messages.slice(0, count))}</NavigationContext>
  )
  const view = render(draw(1))
  view.rerender(draw(9))
  expect(fakeAnnounce.said).toEqual([])
  page.isFocused.mockReturnValue(true)
  view.rerender(draw(9))
  expect(fakeAnnounce.said).toEqual(['Beata Mazur: 5', 'Beata Mazur: 6', 'Beata Mazur: 8'])
})

test("ignores iOS's autocorrection of a message that has just been sent", () => {
  function Writing() {
    const [draft, setDraft] = useState('Czy jest wimda')
    return <ChatInput value={draft} onChange={setDraft} onSend={() => setDraft('')} placeholder="Wiadomość" />
  }
  render(<Writing />)
  const field = screen.getByLabelText('Wiadomość')
  fireEvent(field, 'submitEditing')
  fireEvent.changeText(field, 'winda')
  expect(field).toHaveProp('value', '')
  fireEvent.changeText(field, 'Halo')
  expect(field).toHaveProp('value', 'Halo')
})

test('shows a button in browsers that does the same as a long press on the message', () => {
  jest.replaceProperty(Platform, 'OS', 'web')
  jest.spyOn(View.prototype, 'measureInWindow').mockImplementation(tell => tell(16, 200, 180, 44))
  const onLongPress = jest.fn()
  render(<ChatBubble isMine={false} sender="Beata Mazur" text="Dzień dobry" time="09:05" onLongPress={onLongPress} />)
  fireEvent.press(screen.getByRole('button', { name: 'Dodaj reakcję' }))
  expect(onLongPress).toHaveBeenCalledWith({ x: 16, y: 200, width: 180, height: 44 })
})
