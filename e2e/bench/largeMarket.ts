import { growMarket } from '../../service/testing/growMarket'
import { startApp } from '../harness'
import { dragMap, measureFrames } from './frames'

/**
 * Measures the map while a large catalogue arrives. The response waits until the page has settled, so that the app's
 * start doesn't count.
 */
export async function panWhileMarketComes(count: number) {
  const app = await startApp()
  growMarket(app.service.db, count)
  let letIn = () => {}
  const atRest = new Promise<void>(resolve => (letIn = resolve))
  const page = await app.open({
    prepare: page =>
      page.route('**/offers?catalog*', async route => {
        await atRest
        await route.continue()
      }),
  })
  await page.waitForTimeout(8000)
  let isWhole = false
  page.on('response', async response => {
    if (response.url().includes('catalog')) isWhole ||= (await response.text()).includes('"hasMore":false')
  })
  const { scriptMs } = await measureFrames(page, async () => {
    letIn()
    while (!isWhole) await dragMap(page)
    await page.waitForTimeout(2000)
  })
  const heapMegabytes = await page.evaluate<number>('performance.memory.usedJSHeapSize / 1e6')
  await app.close()
  return { scriptMs, heapMegabytes }
}
