import { API_URL } from '@/core/api'

import { readListingDetails } from './listingDetails'

const read = (fields: object) => readListingDetails({ id: 7, ...fields })

test("reads the fields of the listing's page under any name that the service uses", () => {
  expect(
    read({
      images: ['/uploads/a.jpg', { url: '/uploads/b.jpg' }, null, 'https://cdn.pl/c.jpg'],
      floorPlanUrl: ' /uploads/plan.png ',
      city: 'Łódź',
      district: 'Bałuty',
      addressStreet: 'Długa 5',
      isExactLocation: false,
      rooms: '3+',
      floor: 0,
      adminFee: '1 250,50 zł',
      price: 400_000,
      agentCommissionPercent: 2.5,
      publisher: { type: 'agency' },
      views: '12.4',
    }),
  ).toMatchObject({
    photos: [`${API_URL}/uploads/a.jpg`, 'https://cdn.pl/c.jpg'],
    floorPlan: `${API_URL}/uploads/plan.png`,
    locationLine: 'Łódź, Bałuty • Długa',
    isInPoland: true,
    roomsText: '3+',
    floor: '0',
    adminFee: 1250.5,
    commission: { amount: 10_000 },
    isPartner: true,
    views: 12,
  })
})

test('uses empty defaults for missing or invalid fields, and returns null without an id', () => {
  expect(read({ floorPlanUrl: '  ', images: 'none', adminFee: 'brak' })).toMatchObject({
    photos: [],
    floorPlan: null,
    description: '',
    floor: '',
    roomsText: '',
    adminFee: 0,
    commission: null,
    isPartner: false,
    closedAs: null,
    newUntil: 0,
  })
  expect(readListingDetails({ title: 'Bez numeru' })).toBeNull()
})
