import { type Page } from 'playwright-core'

import { type App } from '../harness'
import { median } from './frames'

// Strings, because the page doesn't have the compiler's helpers that a function would call.
/**
 * Records when the app's first text is in a frame, and when the browser reports it as painted. The splash mark of the
 * page doesn't count. Browsers don't report transparent text, as in the launch animation.
 */
const noteFirstWords = `
  new MutationObserver((_, observer) => {
    if (!document.getElementById('root')?.textContent) return
    observer.disconnect()
    const wordsAt = performance.now()
    requestAnimationFrame(() => (frameMs = performance.now()))
    new PerformanceObserver(list => {
      globalThis.paintMs ??= list.getEntries().find(({ startTime }) => startTime > wordsAt)?.startTime
    }).observe({ type: 'largest-contentful-paint', buffered: true })
  }).observe(document, { subtree: true, childList: true, characterData: true })`
const firstPaint = `performance.getEntriesByName('first-contentful-paint')[0]?.startTime`

const read = async (page: Page, figure: string) =>
  Number(await (await page.waitForFunction(figure, undefined, { timeout: 60_000 })).jsonValue())

/** Returns the median time in ms until the app's first text is in a frame, or painted. */
export async function measureFirstScreen(app: App, figure: 'frameMs' | 'paintMs', withSplash = false): Promise<number> {
  const loads: number[] = []
  for (let round = 0; round < 11; round++) {
    const page = await app.open({ withMap: false, withSplash, prepare: page => page.addInitScript(noteFirstWords) })
    loads.push(await read(page, `globalThis.${figure}`))
    await app.closePages()
  }
  return median(loads)
}

/** Loads the app for the first time over a slow connection, without the launch animation. */
export async function visitOverSlowLine(app: App) {
  const page = await app.open({
    prepare: async page => {
      const browser = await page.context().newCDPSession(page)
      const bytesPerSecond = 1_600_000 / 8
      const line = { latency: 300, downloadThroughput: bytesPerSecond, uploadThroughput: bytesPerSecond }
      await browser.send('Network.enable')
      await browser.send('Network.emulateNetworkConditions', { offline: false, ...line })
    },
  })
  const somethingMs = await read(page, firstPaint)
  const cardsMs = await read(
    page,
    `[...document.querySelectorAll('[role=button]')].some(({ ariaLabel }) => / zł, /.test(ariaLabel)) && performance.now()`,
  )
  await app.closePages()
  return { somethingMs, cardsMs }
}
