import { isMatchPush } from './useMatchPushTaps'

test.each([
  [{ feature: 'RADAR_MATCH', offerId: 5 }, true],
  [{ type: 'radar_update' }, true],
  [{ notificationType: 'NEW_MATCH', offerId: '' }, true],
  [{ type: 'radar_update', offerId: 5 }, false],
  [{ entity: 'match', threadId: 't1' }, false],
  [{ feature: 'radar_live_activity', type: 'deal' }, false],
])("the push %j is about the radar's matches: %s", (data, isMatch) => expect(isMatchPush(data)).toBe(isMatch))
