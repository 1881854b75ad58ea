import { type MapPoint } from '../types'

/** Follows the user once the browser allows it; never asks. Gives a function that stops it. */
export function followUser(onPosition: (position: MapPoint) => void): () => void {
  let isStopped = false
  let watch: number | undefined
  let permission: PermissionStatus | undefined

  const start = () => {
    if (isStopped || watch !== undefined || permission?.state !== 'granted') return
    watch = navigator.geolocation.watchPosition(
      ({ coords }) => onPosition({ latitude: coords.latitude, longitude: coords.longitude }),
      () => {},
      // While the user stays in one place, a browser tells a second map only what it already knows.
      { maximumAge: Infinity },
    )
  }
  void navigator.permissions.query({ name: 'geolocation' }).then(status => {
    permission = status
    status.addEventListener('change', start)
    start()
  })

  return () => {
    isStopped = true
    permission?.removeEventListener('change', start)
    if (watch !== undefined) navigator.geolocation.clearWatch(watch)
  }
}
