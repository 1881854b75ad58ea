import { type Page } from 'playwright-core'

// A string, because the page doesn't have the compiler's helpers that a function would call.
const watchFrames = `
  seen = { frames: [], longest: 0, script: 0 }
  new PerformanceObserver(list => {
    for (const entry of list.getEntries()) seen.longest = Math.max(seen.longest, entry.duration)
  }).observe({ type: 'longtask' })
  new PerformanceObserver(list => {
    for (const { scripts } of list.getEntries())
      for (const { duration } of scripts) seen.script = Math.max(seen.script, duration)
  }).observe({ type: 'long-animation-frame' })
  let last = performance.now()
  requestAnimationFrame(function onFrame(now) {
    seen.frames.push(now - last)
    last = now
    requestAnimationFrame(onFrame)
  })`

export const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0

/** Runs `move` and returns the median frame time, the longest task and the longest script, in ms. */
export async function measureFrames(page: Page, move: () => Promise<void>) {
  await page.evaluate(watchFrames)
  await move()
  const seen = await page.evaluate<{ frames: number[]; longest: number; script: number }>('seen')
  return { frameMs: median(seen.frames), longestMs: seen.longest, scriptMs: seen.script }
}

/** Drags the map to and fro. */
export async function dragMap(page: Page) {
  for (let round = 0; round < 4; round++) {
    await page.mouse.move(200, 200)
    await page.mouse.down()
    await page.mouse.move(200 + (round % 2 ? 120 : -120), 400, { steps: 30 })
    await page.mouse.up()
  }
}
