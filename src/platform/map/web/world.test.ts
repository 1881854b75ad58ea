/*
 * Splits each road at its commas; a failure lists the names that `towns` lacks.
 */
import { towns } from '../../location/gazetteer'
import { ROADS } from './world'

test('names only towns of the gazetteer along the roads', () => {
  const names = new Set(towns.map(({ name }) => name))
  expect(ROADS.flatMap(road => road.split(', ')).filter(name => !names.has(name))).toEqual([])
})
