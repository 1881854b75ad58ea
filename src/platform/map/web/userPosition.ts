import { type MapPoint } from '../types'

/** Reports the user's position if the browser permits it; never asks. Returns a function that stops it. */
export function watchUserPosition(onPosition: (position: MapPoint) => void): () => void {
  let isStopped = false
  let watch: number | undefined
  let permission: PermissionStatus | undefined

  const start = () => {
    if (isStopped || watch !== undefined || permission?.state !== 'granted') return
    watch = navigator.geolocation.watchPosition(
      ({ coords }) => onPosition({ latitude: coords.latitude, longitude: coords.longitude }),
      () => {},
      // Accepts a cached position: browsers report no new one to a second map while the user stays in one place.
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
