import { type Db } from '../lib/database'

type SwitchName = 'sms' | 'core'

interface Switch {
  isOn: number
  turnedAt: number
}

const find = (db: Db, name: SwitchName) => db.one<Switch>('SELECT * FROM switches WHERE name = ?', name)

export const isOn = (db: Db, name: SwitchName) => Boolean(find(db, name)?.isOn ?? true)

/** Time of the last change, 0 if never. */
export const switchChangedAt = (db: Db, name: SwitchName) => find(db, name)?.turnedAt ?? 0

export function setSwitch(db: Db, name: SwitchName, isOn: boolean, now: number): void {
  db.run('INSERT OR REPLACE INTO switches (name, isOn, turnedAt) VALUES (?, ?, ?)', name, isOn, now)
}
