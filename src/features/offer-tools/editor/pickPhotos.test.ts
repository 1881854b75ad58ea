import { wait } from '@/core/wait'
import { photos } from '@/platform/photos'
import { makeSampleOffer } from '@/testing/fixtures'

import { makeEditor } from './editor'
import { pickFloorPlan, pickPhotos } from './pickPhotos'

test('a save still waits for photos after a floor plan was picked meanwhile', async () => {
  const editor = makeEditor(7, makeSampleOffer(7))
  jest.spyOn(photos, 'pick').mockReturnValueOnce(wait(50).then(() => []))
  const picking = pickPhotos(editor)
  await pickFloorPlan(editor)
  expect(editor.getState().arriving).not.toBeNull()
  await picking
  await wait(0)
  expect(editor.getState().arriving).toBeNull()
})
