import { hashPasswordNow } from '../accounts/passwords'
import { type Columns } from '../lib/database'
import { type Service } from '../lib/service'
import { DAY, HOUR } from '../lib/time'
import { SeededRandom } from './generators/seededRandom'

const PEOPLE = 60

const NAMED: { email: string; name: string; role: string; purpose: string; columns?: Columns }[] = [
  { email: 'admin', name: 'Adam Wrona', role: 'ADMIN', purpose: 'administration, with work in every queue' },
  {
    email: 'agent',
    name: 'Beata Mazur',
    role: 'AGENT',
    purpose: 'commission, many listings',
    columns: { companyName: 'Biuro Przykład' },
  },
  { email: 'sprzedajacy', name: 'Marek Zawada', role: 'PRIVATE', purpose: 'selling: listings in every state' },
  { email: 'kupujacy', name: 'Ewa Kalina', role: 'PRIVATE', purpose: 'buying: deals in every phase' },
  {
    email: 'nowy',
    name: 'Natalia Rybak',
    role: 'PRIVATE',
    purpose: 'nothing verified yet',
    columns: { emailVerifiedAt: null, phoneVerifiedAt: null, image: null },
  },
  {
    email: 'partner',
    name: 'Piotr Sadowy',
    role: 'PRIVATE',
    purpose: 'partner badge',
    columns: { isPartner: true },
  },
  {
    email: 'zablokowany',
    name: 'Zenon Pastor',
    role: 'PRIVATE',
    purpose: 'suspended: refused sign-in',
    columns: { isSuspended: true },
  },
]

/** Ids, given by the order above. */
export const AGENT = 2
export const SELLER = 3
export const BUYER = 4
export const PARTNER = 6

const FIRST_NAMES = [
  ...['Agata', 'Bartek', 'Celina', 'Daniel', 'Elena', 'Filip', 'Grażyna', 'Hubert', 'Iga', 'Jakub', 'Karolina'],
  ...['Leon', 'Magda', 'Norbert', 'Ola', 'Patryk', 'Róża', 'Szymon', 'Teresa', 'Wiktor', 'Zofia', 'Igor'],
]
const LAST_NAMES = [
  ...['Bober', 'Cichosz', 'Dudek', 'Fiołek', 'Gajda', 'Harasim', 'Jagoda', 'Kos', 'Lipiec', 'Mróz', 'Niemen'],
  ...['Orlik', 'Pawlak', 'Rataj', 'Sikora', 'Tarnina', 'Wilga', 'Zięba', 'Bielik', 'Czapla', 'Dereń'],
]
export const COMPANIES = [
  ...['Dom na Skarpie', 'Cztery Kąty', 'Klucz i Próg', 'Nowy Adres', 'Pod Dachem', 'Zielone Podwórko'],
  ...['Pracownia Wnętrz i Okolic', 'Trzecie Piętro', 'Kamienica', 'Biuro Nad Rzeką', 'Jasny Hol'],
]

export const sampleAccounts = () => NAMED.map(({ email, purpose }) => ({ email: `${email}@example.com`, purpose }))

export function addPeople({ db, settings }: Service, now: number): void {
  const dice = new SeededRandom('people')
  // One shared hash, because hashing takes as long as the rest of the seeding.
  const passwordHash = hashPasswordNow(settings.seedPassword)
  for (let id = 1; id <= PEOPLE; id++) {
    const named = NAMED[id - 1]
    const isAgent = !named && id % 5 === 0
    const name = named?.name ?? `${FIRST_NAMES[id % FIRST_NAMES.length]} ${LAST_NAMES[id % LAST_NAMES.length]}`
    const createdAt = now - Math.round(dice.between(2, 390) * DAY)
    db.insert('users', {
      email: `${named?.email ?? `osoba${id}`}@example.com`,
      emailVerifiedAt: createdAt + HOUR,
      phone: `+48601000${String(id).padStart(3, '0')}`,
      phoneVerifiedAt: createdAt + 2 * HOUR,
      name,
      role: named?.role ?? (isAgent ? 'AGENT' : 'PRIVATE'),
      companyName: isAgent ? COMPANIES[id / 5 - 2]! : null,
      passwordHash,
      createdAt,
      lastLoginAt: createdAt + DAY,
      lastSeenAt: now - Math.round(dice.next() ** 3 * Math.min(60 * DAY, now - createdAt - DAY)),
      ...named?.columns,
    })
  }
}
