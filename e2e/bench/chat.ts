import { type App, tap } from '../harness'

const makeMessages = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: index + 1,
    senderId: index % 3 ? 4 : 2,
    content: index % 7 ? `Wiadomość ${index + 1}` : 'Dłuższa wiadomość, która zajmuje kilka wierszy. '.repeat(3),
    createdAt: new Date(Date.UTC(2026, 0, 1, 0, index)).toISOString(),
    isRead: true,
    reactions: {},
  }))

// A string, because the page doesn't have the compiler's helpers that a function would call.
const countChanges = `
  changes = 0
  new MutationObserver(records => (changes += records.length))
    .observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true })`

/** Returns the time until a direct chat shows its latest message, and how many DOM changes two empty polls cause. */
export async function openChat(app: App, count: number) {
  const messages = makeMessages(count)
  const page = await app.open({ signedInAs: 'kupujacy@example.com', withMap: false })
  await page.route('**/contact/threads/*/messages?*', route => route.fulfill({ json: { messages, isTyping: false } }))
  await tap(page.getByRole('tab', { name: /Wiadomości/ }))
  await tap(page.getByRole('tab', { name: /Contact/ }))
  // A thread without unread messages, because the service never learns that the fake ones were read.
  const thread = page.getByRole('button', { name: /Piotr Sadowy/ })
  await thread.waitFor()
  await page.waitForTimeout(1000)

  const start = performance.now()
  await tap(thread)
  await page.getByText(`Wiadomość ${count}`, { exact: true }).waitFor()
  const ms = performance.now() - start
  await page.waitForTimeout(1000)
  await page.evaluate(countChanges)
  await page.waitForTimeout(6000)
  const changes = await page.evaluate<number>('changes')
  await page.close()
  return { ms, changes }
}
