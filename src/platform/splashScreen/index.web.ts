import { type HideSplashScreen } from './types'

export type * from './types'

/** The splash screen is part of the page: see `public/index.html`. */
export const hideSplashScreen: HideSplashScreen = duration => {
  const picture = document.getElementById('launch-picture')
  const app = document.getElementById('root')
  if (!picture || !app) return
  const fade = async () => {
    arrival.disconnect()
    await picture.animate({ opacity: 0 }, { duration, fill: 'forwards' }).finished
    picture.remove()
  }
  const arrival = new MutationObserver(() => void fade())
  arrival.observe(app, { childList: true })
}
