import { type App, tap } from '../harness'

const LONG_MS = 5000

/** Measures the time in ms until the list of deals shows its first card, while the responses with messages are slow. */
export async function openDealList(app: App, count: number) {
  const deals = Array.from({ length: count }, (_, index) => ({
    id: 1000 + index,
    status: 'INITIATED',
    title: `Mieszkanie ${index}`,
    buyerId: 4,
    sellerId: 2,
    seller: { id: 2, name: 'Beata Mazur' },
    unread: 0,
    lastMessage: null,
    updatedAt: '2026-01-01T10:00:00Z',
  }))
  const page = await app.open({
    signedInAs: 'kupujacy@example.com',
    withMap: false,
    prepare: async page => {
      await page.route('**/api/mobile/v1/deals', route => route.fulfill({ json: { deals } }))
      await page.route('**/deals/*/messages', async route => {
        await new Promise(resolve => setTimeout(resolve, LONG_MS))
        await route.fulfill({ json: { messages: [] } }).catch(() => {})
      })
    },
  })
  const tab = page.getByRole('tab', { name: /^Wiadomości/ })
  await tab.waitFor()
  // The page's code is preloaded by then.
  await page.waitForTimeout(2000)
  const start = performance.now()
  await tap(tab)
  await page.getByRole('button', { name: /^TX-1000,/ }).waitFor()
  const ms = performance.now() - start
  await page.close()
  return ms
}
