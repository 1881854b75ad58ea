import { type Page } from 'playwright-core'

import { type App, tap } from '../harness'

const card = /^(SPRZEDAŻ|WYNAJEM), .* zł/

// A string, because the page doesn't have the compiler's helpers that a function would call.
const watchCards = `
  drawn = new Set()
  new MutationObserver(records => {
    for (const { target } of records) {
      const card = (target.nodeType === 1 ? target : target.parentElement)?.closest('[role=button]')
      if (/ zł, /.test(card?.ariaLabel)) drawn.add(card)
    }
  }).observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true })`

const catalogueAnswer = (page: Page) => page.waitForResponse(/mobile\/v1\/offers\?catalog/)

/** Returns how many cards re-render when a single listing of a long catalogue has one view more. */
export async function seeOneViewMore(app: App, listings: readonly object[]): Promise<number> {
  let views = 1000
  const page = await app.open({
    withMap: false,
    prepare: page =>
      page.route('**/api/mobile/v1/offers*', async route => {
        const [first, ...others] = listings
        const json = { success: true, offers: [{ ...first, views: views++ }, ...others] }
        // The tab has settled by then.
        if (views > 1001) await new Promise(resolve => setTimeout(resolve, 1500))
        await route.fulfill({ json })
      }),
  })
  await page.getByRole('button', { name: card }).first().waitFor()
  await tap(page.getByRole('tab', { name: 'Profil' }))
  await page.waitForTimeout(1000)
  const answer = catalogueAnswer(page)
  await tap(page.getByRole('tab', { name: 'Radar' }))
  await page.waitForTimeout(1000)
  await page.evaluate(watchCards)
  await answer
  await page.waitForTimeout(1500)
  const drawn = await page.evaluate<number>('drawn.size')
  await app.closePages()
  return drawn
}
