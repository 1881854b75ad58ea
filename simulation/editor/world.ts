import { formatPolishNumber } from '@/domain/polishNumber'

import { signIn } from '../../service/accounts/tokens'
import { makeDevice } from '../lib/device'
import { startService } from '../lib/service'
import { createModel } from './model'
import { ADDRESS, makeOwner, PRICE, TITLE, WORDS, ownTextOf } from './owner'

/** The lines that the app generates in descriptions. */
const generated = (price: unknown, isExact: unknown) =>
  `🧭 Adres: ${isExact ? ADDRESS : 'Lipowa'}\n💰 Cena: ${formatPolishNumber(Number(price))} PLN\n`

const home = {
  activateOnCreate: true,
  lat: 52.2,
  lng: 21.01,
  title: TITLE,
  propertyType: 'FLAT',
  transactionType: 'SELL',
  city: 'Warszawa',
  district: 'Mokotów',
  localityCountry: 'Polska',
  localityCountryCode: 'PL',
  street: ADDRESS,
  isExactLocation: true,
  area: 50,
  priceAmount: PRICE,
  priceCurrency: 'PLN',
  description: generated(PRICE, true) + WORDS,
}

/** One listing with `photos` photos, whose owner uses `devices` devices. */
export async function makeWorld({ devices, photos }: { devices: number; photos: number }) {
  const service = await startService()
  const { nameOf } = service
  const userId = service.addUser('anna@example.com', { role: 'AGENT' })
  const token = signIn(service.db, userId, Date.now())
  const { body } = await service.call('POST /api/mobile/v1/offers', home, token)
  const offerId = (body as { offer: { id: number } }).offer.id
  const images = Array.from({ length: photos }, (_, index) => `/uploads/first-${index}.png`)
  service.db.update('listings', offerId, { images: JSON.stringify(images) })

  const promises = createModel()
  const owners = Array.from({ length: devices }, () =>
    makeOwner(makeDevice(service), { offerId, userId, token, promises, nameOf }),
  )
  for (const owner of owners) await owner.start()

  /** Reads the listing from the service. */
  const look = async () => {
    const answer = await service.call(`GET /api/mobile/v1/offers/${offerId}`, null, token)
    const { offer } = answer.body as { offer: Record<string, unknown> & { images: string[] } }
    const facts = new Map<string, unknown>([
      ['title', offer.title],
      ['words', ownTextOf(String(offer.description))],
      ['price', offer.price],
      ['commission', offer.agentCommissionPercent],
      ['isExactLocation', offer.isExactLocation],
      ['plan', offer.floorPlanUrl && nameOf(String(offer.floorPlanUrl))],
    ])
    const isThere = (address: string) => images.includes(address) || service.files.holds(address)
    const isDescribed = String(offer.description).startsWith(generated(offer.price, offer.isExactLocation))
    const isNumberDescribed = String(offer.description).startsWith(`🧭 Adres: ${ADDRESS}`)
    return { facts, isDescribed, isNumberDescribed, photos: offer.images.filter(isThere).map(nameOf) }
  }
  return { service, owners, promises, look }
}

export type World = Awaited<ReturnType<typeof makeWorld>>
