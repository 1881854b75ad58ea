import { SeededRandom } from '../seed/generators/seededRandom'
import { drawPicture } from './drawPicture'
import { samplePictures } from './samplePictures'

test.each(['FLAT', 'HOUSE', 'PLOT', 'PREMISES'])('a listing of the kind %s has light pictures, no two alike', kind => {
  const pictures = samplePictures(new SeededRandom(kind), kind).map(path => drawPicture(path.replace('/uploads/', ''))!)
  expect(new Set(pictures.map(picture => picture.toString('latin1'))).size).toBe(pictures.length)
  expect(Math.max(...pictures.map(({ length }) => length))).toBeLessThan(60_000)
})
