import { PASSWORD, type SimulationService } from '../lib/service'

export const PEOPLE = [0, 1, 2] as const
export type Person = (typeof PEOPLE)[number]

// Names, addresses and phone numbers contain a digit by which `personIn` knows whose they are, so that mix-ups show.
let named = 0
export const newName = (who: Person) => [String(who), `Nowak${(named += 1)}`] as const
export const newAddress = (who: Person) => `${who}.${(named += 1)}@example.com`
export const newPhone = (who: Person) => `+48${6 + who}01${String((named += 1)).padStart(6, '0')}`

export function personIn(text: unknown): Person {
  const words = String(text)
  return Number(words.startsWith('+48') ? Number(words[3]) - 6 : words[0]) as Person
}

interface Account {
  id: number
  email: string
  nameLocked: number
  phoneVerifiedAt: number | null
}

/** All people but the last have an account. */
export function makePeople({ db, outbox, addUser }: SimulationService) {
  const addresses = PEOPLE.map(newAddress)
  for (const who of PEOPLE.slice(0, -1)) {
    const phoneVerifiedAt = who === 0 ? Date.now() : null
    addUser(addresses[who]!, { name: newName(who).join(' '), phone: newPhone(who), phoneVerifiedAt })
  }
  const accountOf = (who: Person) => db.one<Account>('SELECT * FROM users WHERE substr(email, 1, 2) = ?', `${who}.`)
  return {
    accountOf,
    addressOf: (who: Person) => accountOf(who)?.email ?? addresses[who]!,
    /** The latest password first. After a lost response an older one may still be valid. */
    passwords: PEOPLE.map(() => [PASSWORD]),
    codeTo: (address: string) => outbox.items(undefined, address)[0]?.code ?? '000000',
    ...watchAccounts({ db }),
  }
}

/** Triggers log every value that an account has ever had. Otherwise a later change would hide an earlier one. */
function watchAccounts({ db }: Pick<SimulationService, 'db'>) {
  const columns = ['name', 'phone', 'email'] as const
  const copy = `INSERT INTO seen SELECT id, ${columns.join(', ')} FROM users WHERE id = new.id`
  db.exec(`
    CREATE TABLE seen AS SELECT id, ${columns.join(', ')} FROM users;
    CREATE TRIGGER seeNew AFTER INSERT ON users BEGIN ${copy}; END;
    CREATE TRIGGER seeChange AFTER UPDATE ON users BEGIN ${copy}; END;
    CREATE TABLE seenPasskeys (userId);
    CREATE TRIGGER seePasskey AFTER INSERT ON passkeys BEGIN INSERT INTO seenPasskeys VALUES (new.userId); END;
  `)
  return {
    hasHeld: (column: (typeof columns)[number], value: string) =>
      db.one(`SELECT 1 FROM seen WHERE ${column} = ?`, value) !== undefined,
    hasPasskey: (userId = 0) => db.one('SELECT 1 FROM passkeys WHERE userId = ?', userId) !== undefined,
    hasHadPasskey: (userId: number) => db.one('SELECT 1 FROM seenPasskeys WHERE userId = ?', userId) !== undefined,
    /** Accounts that have ever had the name, phone number or address of somebody else. */
    mixUps: () =>
      db
        .all<Record<string, string>>('SELECT DISTINCT * FROM seen')
        .filter(({ name, phone, email }) => new Set([name, phone, email].map(personIn)).size > 1),
  }
}
