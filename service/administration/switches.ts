import { type Db } from '../frame/database'

type Switch = 'sms' | 'core'

/** Everything is on until an administrator turns it off. */
export const isOn = (db: Db, name: Switch) => !db.one("SELECT 1 FROM switches WHERE name = ? AND value = 'off'", name)

export function turn(db: Db, name: Switch, on: boolean): void {
  db.run('INSERT OR REPLACE INTO switches (name, value) VALUES (?, ?)', name, on ? 'on' : 'off')
}
