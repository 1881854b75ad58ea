// Benchmarks in the browser. Prints each result beside a comparable one from the same machine.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'

import { type Page } from 'playwright-core'

import { type App, startApp } from '../harness'
import { seeOneViewMore } from './catalogue'
import { openChat } from './chat'
import { openDealList } from './dealList'
import { measureFirstScreen, visitOverSlowLine } from './firstScreen'
import { dragMap, measureFrames } from './frames'
import { panWhileMarketComes } from './largeMarket'
import { openListing, scrollListing } from './listing'
import { pickManyPhotos } from './photos'
import { touchStatistics } from './statistics'

/**
 * Both numbers share one unit and are rounded to one decimal. Nothing is asserted: a value above
 * its yardstick shows only in the output.
 */
const print = (name: string, value: number, yardstick: string, yardstickValue: number, unit = 'ms') =>
  console.log(`${name}\n  ${value.toFixed(1)} ${unit} (${yardstick}: ${yardstickValue.toFixed(1)} ${unit})`)

const LISTINGS = 10_000

type Listing = { id: number; lat: number; lng: number }

/** Repeats the sample listings around Warsaw, so that many are in view at once. */
async function makeListings(app: App): Promise<Listing[]> {
  const response = await fetch(`${app.origin}/api/mobile/v1/offers`)
  const { offers } = (await response.json()) as { offers: Listing[] }
  // The factors 37 and 91 share no divisor with 1000, so 1,000 indexes in a row get 1,000
  // different latitudes from 52.105 to just under 52.355, and as many longitudes from 20.81 to
  // just under 21.21. Index 1, for example, lands at 52.11425, 20.8464. Positions repeat after
  // 1,000 indexes, so ten listings share each of them, but the ids run from 1 to 10,000 without a
  // duplicate.
  return Array.from({ length: LISTINGS }, (_, index) => ({
    ...offers[index % offers.length]!,
    id: index + 1,
    lat: 52.23 + ((index * 37) % 1000) / 4000 - 0.125,
    lng: 21.01 + ((index * 91) % 1000) / 2500 - 0.2,
  }))
}

const pan = (page: Page) => measureFrames(page, () => dragMap(page))

/**
 * Answers `/bare-map` with a page that holds nothing but MapLibre and one layer of circles. The
 * library is read from `node_modules` and written into the page, so none of the app's own code
 * runs there. The route must exist before the page is opened, so this has to run as `prepare`.
 */
async function serveBareMap(page: Page, listings: Listing[]) {
  const library = join(__dirname, '../../node_modules/maplibre-gl/dist/maplibre-gl.js')
  // GeoJSON wants the longitude before the latitude. Swapped, the points would lie far from the
  // map's centre.
  const points = {
    type: 'FeatureCollection',
    features: listings.map(({ lat, lng }) => ({
      type: 'Feature',
      properties: {},
      geometry: { type: 'Point', coordinates: [lng, lat] },
    })),
  }
  await page.route('**/bare-map', route =>
    route.fulfill({
      contentType: 'text/html',
      body: `<div id="map" style="position:fixed;inset:0"></div><script>${readFileSync(library, 'utf8')}</script><script>
        new maplibregl.Map({ container: 'map', center: [21.01, 52.23], zoom: 11, style: { version: 8,
          sources: { points: { type: 'geojson', data: ${JSON.stringify(points)} } },
          layers: [{ id: 'points', type: 'circle', source: 'points' }] } })</script>`,
    }),
  )
}

/**
 * The page gets `listings` in place of the service's answer, so the same app can be measured with
 * 10,000 listings and then with ten. The eight seconds keep loading out of the measurement. The
 * page is closed before returning, so that its map doesn't draw during the next run.
 */
async function panWith(app: App, listings: Listing[]) {
  const json = { success: true, offers: listings }
  const page = await app.open({
    prepare: page => page.route('**/api/mobile/v1/offers*', route => route.fulfill({ json })),
  })
  await page.waitForTimeout(8000)
  const panned = await pan(page)
  await app.closePages()
  return panned
}

async function panMaps(app: App, listings: Listing[]) {
  const full = await panWith(app, listings)
  const nearlyEmpty = await panWith(app, listings.slice(0, 10))
  const barePage = await app.open({ path: '/bare-map', prepare: page => serveBareMap(page, listings) })
  await barePage.waitForTimeout(3000)
  const bare = await pan(barePage)
  const name = `pan the map with ${LISTINGS} listings`
  print(`${name}: a frame`, full.frameMs, 'the same map with ten listings', nearlyEmpty.frameMs)
  // Without a GPU, drawing the streets costs more than drawing the listings.
  print(`${name}: a frame`, full.frameMs, 'the same points on an empty ground', bare.frameMs)
  // Long tasks would include drawing the picture, which the CPU does here.
  print(`${name}: longest script`, full.scriptMs, 'most it should be', 50)
}

/**
 * Takes no `app`: `panWhileMarketComes` starts one for each call and closes it, because it grows
 * the database, which the other benchmarks share.
 */
async function letLargeMarketIn() {
  const count = 50_000
  const name = `a market of ${count} listings comes in while the map is panned`
  const { scriptMs, heapMegabytes } = await panWhileMarketComes(count)
  const small = await panWhileMarketComes(1000)
  print(`${name}: longest script`, scriptMs, 'most it should be', 100)
  print(`${name}: memory of scripts`, heapMegabytes, 'a market of 1,000', small.heapMegabytes, 'MB')
}

async function openChats(app: App) {
  const short = await openChat(app, 10)
  const long = await openChat(app, 1000)
  print('open a chat of 1,000 messages at its end', long.ms, 'one of ten messages', short.ms)
  print('changes on its screen by polls without news', long.changes, 'most there should be', 0, 'changes')
}

async function openDealLists(app: App) {
  const name = 'open a list of 100 deals before their messages are there'
  print(name, await openDealList(app, 100), 'a list of three deals', await openDealList(app, 3))
}

async function showListings(app: App) {
  print('from the tap on a card to the page of its listing', await openListing(app), 'most it should be', 1, 'frames')
  const many = await scrollListing(app, 30)
  const one = await scrollListing(app, 1)
  print('scroll the page of a listing with 30 photos: a frame', many.frameMs, 'one photo', one.frameMs)
  print('scroll the page of a listing with 30 photos: longest task', many.longestMs, 'most it should be', 50)
}

async function pickPhotosOfPhones(app: App) {
  const name = 'pick as many photos as allowed, each of 12 megapixels'
  // A decoded pixel takes four bytes, so one photo of 4032 × 3024 needs about 48.8 MB as it is.
  // `megabytes` is counted the same way, but from the images that the page really shows.
  const { longestMs, megabytes, megabytesAsTheyAre } = await pickManyPhotos(app)
  print(`${name}: longest task`, longestMs, 'most it should be', 100)
  print(`${name}: memory of what is drawn`, megabytes, 'the photos as they are', megabytesAsTheyAre, 'MB')
}

async function touchConsole(app: App) {
  const { touched, scrolled } = await touchStatistics(app)
  print('a finger on a chart of the console: a frame', touched.frameMs, 'most it should be', 17)
  print('a list of 1,000 rows in the console: a frame', scrolled.frameMs, 'most it should be', 17)
  print('a list of 1,000 rows in the console: longest task', scrolled.longestMs, 'most it should be', 50)
}

async function visitFirst(app: App) {
  // `EMPTY_APP` names the folder of the built empty app. If it isn't set, `startApp` falls back to
  // its default folder, and the yardstick is the app itself.
  const emptyApp = await startApp({ webDir: process.env.EMPTY_APP })
  const yardstick = 'an empty app of the same packages'
  print(
    'launch animation',
    await measureFirstScreen(app, 'frameMs', true),
    yardstick,
    await measureFirstScreen(emptyApp, 'frameMs'),
  )
  print(
    'first screen without it',
    await measureFirstScreen(app, 'paintMs'),
    yardstick,
    await measureFirstScreen(emptyApp, 'paintMs'),
  )
  // Closed here so that a second browser doesn't take processor time from the visit over the slow
  // line.
  await emptyApp.close()
  const { somethingMs, cardsMs } = await visitOverSlowLine(app)
  const name = 'first visit over 1.6 Mbit/s with 300 ms'
  print(`${name}: something to see`, somethingMs, 'most it should be', 2000)
  print(`${name}: cards`, cardsMs, 'most it should be', 8000)
}

/**
 * Each benchmark is awaited before the next one starts, because two at once would compete for the
 * processor and distort each other's times. Most of them share one app, so what one leaves behind
 * in its service is there for those after it.
 */
async function measure() {
  const app = await startApp()
  await visitFirst(app)
  const listings = await makeListings(app)
  await panMaps(app, listings)
  await letLargeMarketIn()
  const drawn = await seeOneViewMore(app, listings)
  print(`one view more among ${LISTINGS} listings: cards drawn again`, drawn, 'most it should be', 1, 'cards')
  await openChats(app)
  await openDealLists(app)
  await showListings(app)
  await touchConsole(app)
  await pickPhotosOfPhones(app)
  await app.close()
}

// Nothing catches an error here: a benchmark that throws ends the run, and the results after it
// aren't printed.
void measure()
