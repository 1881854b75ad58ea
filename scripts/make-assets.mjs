// Draws the app's pictures and synthesises its sounds; run it after a change to a drawing or a sound.
// Needs Chromium for the pictures and ffmpeg for the sounds.
import { spawnSync } from 'node:child_process'
import { mkdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

import { chromium } from 'playwright-core'

import { ensureChromium, root } from './lib/setup.mjs'

const mark = readFileSync(join(root, 'assets/drawings/mark.svg'), 'utf8')
const images = join(root, 'assets/images')
const sounds = join(root, 'assets/sounds')
const pin = readFileSync(join(root, 'assets/drawings/pin.svg'), 'utf8')
const mapPins = join(root, 'assets/map-pins')

const night = 'radial-gradient(circle at 30% 20%, #0e4a39, #04140f 75%)'
/** `scale` leaves room for the margin that the system crops. `flat` draws the one-colour silhouette for status bars. */
const pictures = [
  { name: 'icon', size: 1024, scale: 1, background: night },
  { name: 'adaptive-icon', size: 1024, scale: 0.72 },
  { name: 'splash', size: 512, scale: 1.3 },
  { name: 'notification', size: 96, scale: 1.3, flat: true },
  { name: 'favicon', size: 48, scale: 1.35 },
]

const pins = [
  { name: 'sell', width: 32, top: '#34d9a3', bottom: '#0a9f6d', sign: 'house' },
  { name: 'rent', width: 32, top: '#4fb0ff', bottom: '#0670e0', sign: 'key' },
  { name: 'selected', width: 44, top: '#3a3f4b', bottom: '#0b0d12', sign: 'house' },
]

async function drawPictures(browser) {
  for (const { name, size, scale, background = 'transparent', flat } of pictures) {
    const page = await browser.newPage({ viewport: { width: size, height: size } })
    // Centres the mark, which is slightly off-centre in its drawing.
    const drawing = `transform: scale(${scale}) translate(-0.7%, 0.5%); ${flat ? 'filter: brightness(0) invert(1)' : ''}`
    await page.setContent(`<body style="margin:0; background:${background}"><div style="${drawing}">${mark}</div>`)
    await page.screenshot({ path: join(images, `${name}.png`), omitBackground: true })
    await page.close()
  }
}

/** The tips of the pins are at the lower edge of the picture, where the map anchors it. */
async function drawPins(browser) {
  for (const { name, width, top, bottom, sign } of pins) {
    for (const scale of [1, 2, 3]) {
      const viewport = { width, height: width * 1.25 }
      const page = await browser.newPage({ viewport, deviceScaleFactor: scale })
      const look = `body { margin: 0; --top: ${top}; --bottom: ${bottom} } svg > [class]:not(.${sign}) { display: none }`
      await page.setContent(`<style>${look}</style>${pin}`)
      const file = `${name}${scale > 1 ? `@${scale}x` : ''}.png`
      await page.screenshot({ path: join(mapPins, file), omitBackground: true })
      await page.close()
    }
  }
}

const rate = 44100
const { sin, exp, PI, min, max } = Math

/** Seeded noise, so that each run creates the same file. */
function noise() {
  let seed = 1
  return () => ((seed = (seed * 16807) % 2147483647) / 2147483647) * 2 - 1
}

/** A heavy door: a low swell with air rushing through, dying away as it stands open. */
function door() {
  const hiss = noise()
  let air = 0
  return t => {
    const open = min(1, t / 0.35) * exp(-max(0, t - 0.35) * 2.6)
    air += (hiss() - air) * (0.02 + 0.08 * open)
    const rumble = sin(2 * PI * (46 + 10 * open) * t) * 0.35 + sin(2 * PI * 71 * t) * 0.12
    return open * (rumble + air * 1.6) + exp(-t * 30) * sin(2 * PI * 120 * t) * 0.4
  }
}

/** Sonar: a clear ping every 1.4 s with two echoes above a quiet pad. */
function radar() {
  const ping = (t, pitch) =>
    t < 0 ? 0 : min(1, t * 200) * exp(-t * 4.2) * (sin(2 * PI * pitch * t) + 0.25 * sin(4 * PI * pitch * t))
  return t => {
    let sum = (sin(2 * PI * 110 * t) + sin(2 * PI * 165.4 * t)) * 0.035 * min(1, t) * min(1, max(0, 7 - t))
    for (let beat = 0; beat < 5; beat++) {
      const since = t - beat * 1.4
      const pitch = 740 + beat * 40
      sum += 0.42 * ping(since, pitch) + 0.16 * ping(since - 0.24, pitch) + 0.06 * ping(since - 0.48, pitch)
    }
    return sum
  }
}

function writeSound(name, seconds, wave) {
  const samples = new Int16Array(seconds * rate)
  for (let i = 0; i < samples.length; i++) samples[i] = max(-1, min(1, wave(i / rate))) * 32000
  const raw = ['-f', 's16le', '-ar', String(rate), '-ac', '1', '-i', 'pipe:0']
  const file = join(sounds, `${name}.mp3`)
  const made = spawnSync('ffmpeg', ['-loglevel', 'error', '-y', ...raw, '-b:a', '96k', file], {
    input: Buffer.from(samples.buffer),
  })
  if (made.status !== 0) throw new Error(`ffmpeg could not write ${file}: ${made.stderr ?? made.error}`)
}

for (const folder of [images, mapPins, sounds]) mkdirSync(folder, { recursive: true })
const browser = await chromium.launch({ executablePath: ensureChromium() })
await drawPictures(browser)
await drawPins(browser)
await browser.close()
writeSound('door', 1.8, door())
writeSound('radar', 7.2, radar())
