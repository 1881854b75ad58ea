import { hashPasswordNow } from '../accounts/passwords'
import { type Service } from '../lib/service'
import { addFavorites, addReports, addReviews } from './community'
import { addConversations } from './conversations'
import { addDeals } from './deals'
import { addEvents } from './events'
import { addListings } from './listings'
import { addPeople } from './people'
import { addRadars } from './radars'
import { addVisits } from './visits'

/** Each part has its own random generator, so that changing one leaves the others unchanged. */
const samples: ((service: Service, now: number) => void)[] = [
  addPeople,
  addListings,
  addFavorites,
  addReviews,
  addReports,
  addConversations,
  addDeals,
  addEvents,
  addRadars,
  addVisits,
]

export function seedDatabase(service: Service): void {
  const now = service.clock.now()
  service.db.transaction(() => {
    if (!service.settings.seed) return addFirstAdministrator(service, now)
    samples.forEach(add => add(service, now))
    service.db.insert('samples', { madeAt: now })
  })
}

function addFirstAdministrator({ db, settings }: Service, createdAt: number): void {
  const { adminEmail, adminPassword } = settings
  if (!adminEmail || !adminPassword) return
  const email = adminEmail.trim().toLowerCase()
  db.insert('users', {
    email,
    name: 'Administrator',
    role: 'ADMIN',
    passwordHash: hashPasswordNow(adminPassword),
    createdAt,
  })
}
