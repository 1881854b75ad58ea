import { addFavorite } from '../favorites/routes'
import { type Service } from '../lib/service'
import { DAY, HOUR } from '../lib/time'
import { SeededRandom } from './generators/seededRandom'
import { openSamples } from './listings'
import { BUYER } from './people'

const REVIEWS = 59 // and one in a deal

const COMMENTS: readonly [rating: number, comment: string | null][] = [
  [5, 'Wszystko zgodnie z ustaleniami, polecam.'],
  [5, 'Bardzo dobry kontakt i pełna dokumentacja na czas.'],
  [5, null],
  [4, 'Miła rozmowa, małe opóźnienie przy prezentacji.'],
  [4, 'Rzetelnie i bez pośpiechu.'],
  [5, 'Oferta dokładnie taka jak na zdjęciach.'],
  [3, 'W porządku, choć na odpowiedzi trzeba było poczekać.'],
  [4, null],
  [5, 'Spokojne negocjacje, szybki finał.'],
  [2, 'Termin zmieniany dwa razy w ostatniej chwili.'],
]

export function addFavorites({ db }: Service, now: number): void {
  // The first ones belong to the seller and the agent, with whom the buyer has deals.
  const liked = [0, 2, 5, 12, 40, 90].map(index => openSamples()[index]!)
  liked.forEach((listingId, index) => addFavorite(db, BUYER, listingId, now - (6 - index) * DAY))
}

export function addReviews({ db }: Service, now: number): void {
  const dice = new SeededRandom('reviews')
  const reviewed = [2, 3, 6, 10, 15, 20, 25, 30, 12, 21]
  for (let index = 0; index < REVIEWS; index++) {
    const targetId = reviewed[index % reviewed.length]!
    const [rating, comment] = dice.pick(COMMENTS)
    const reviewerId = 31 + ((index * 7) % 29)
    db.insert('reviews', {
      reviewerId,
      targetId,
      rating,
      comment,
      createdAt: now - Math.round(dice.between(3, 380) * DAY),
    })
  }
}

export function addReports({ db }: Service, now: number): void {
  const open = openSamples()
  const reports = [
    {
      category: 'MISLEADING_OFFER',
      targetType: 'OFFER',
      targetId: open[60]!,
      reason: 'Na zdjęciach jest inne mieszkanie.',
    },
    { category: 'SPAM', targetType: 'OFFER', targetId: open[61]!, reason: null },
    { category: 'HARASSMENT', targetType: 'USER', targetId: 33, reason: 'Obraźliwe wiadomości po odmowie obniżki.' },
    { category: 'SCAM', targetType: 'USER', targetId: 41, reason: 'Prosi o zadatek przed oglądaniem.' },
    {
      category: 'ILLEGAL_CONTENT',
      targetType: 'OFFER',
      targetId: open[80]!,
      reason: 'Zdjęcia z cudzej oferty.',
      status: 'IN_REVIEW',
    },
    {
      category: 'SPAM',
      targetType: 'USER',
      targetId: 28,
      reason: null,
      status: 'ACTIONED',
      adminNote: 'Upomnienie wysłane.',
    },
    {
      category: 'OTHER',
      targetType: 'OFFER',
      targetId: open[95]!,
      reason: 'Cena wydaje się za niska.',
      status: 'DISMISSED',
    },
  ]
  reports.forEach((report, index) =>
    db.insert('reports', { ...report, reporterId: 44 + index, createdAt: now - (index * 9 + 2) * HOUR }),
  )
}
