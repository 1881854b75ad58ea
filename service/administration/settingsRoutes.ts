import { flag, read } from '../frame/fields'
import { type Routes } from '../frame/routes'
import { isOn, turn } from './switches'

export const settingsRoutes: Routes = (route, { db, clock }) => {
  route('admin', 'GET /api/admin/settings', () => ({ smsEnabled: isOn(db, 'sms') }))

  route('admin', 'POST /api/admin/settings', ({ body }) => {
    const { enable } = read(body, { enable: flag })
    turn(db, 'sms', enable, clock.now())
    return { smsEnabled: enable }
  })
}
