/*
 * Checks that damaged stored settings are repaired on reading, and that early changes aren't lost.
 */
import { storage } from '@/platform/storage'

import { useDealListSettings } from './dealListSettings'

test('skips invalid stored values, and keeps the others if a setting changes before they are read', async () => {
  await storage.set('@Brontavi_dealroom_pins', '["12","x",-3,7]')
  await storage.set('@Brontavi_dealroom_stack_pins', '{"started":["offer-5"],"active":"offer-6"}')
  await storage.set('@Brontavi_dealroom_collapsed_sections', '{"active":1}')
  const { toggleDealPin, togglePhaseSection } = useDealListSettings.getState()
  await Promise.all([toggleDealPin(3), togglePhaseSection('started')])
  // "12" is read as a number, "x" and -3 are dropped, and 3 goes in front. The text "offer-6" is
  // no list, so it becomes an empty one.
  expect(useDealListSettings.getState()).toMatchObject({
    pinnedIds: [3, 12, 7],
    pinnedStacks: { started: ['offer-5'], active: [], finalized: [] },
    folded: { started: true, active: true, finalized: false },
  })
  expect(await storage.get('@Brontavi_dealroom_collapsed_sections')).toBe(
    '{"started":true,"active":true,"finalized":false}',
  )
})
