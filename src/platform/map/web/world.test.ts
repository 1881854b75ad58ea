import { towns } from '../../location/gazetteer'
import { ROADS } from './world'

it('leads every road through towns that it knows', () => {
  const names = new Set(towns.map(({ name }) => name))
  expect(ROADS.flatMap(road => road.split(', ')).filter(name => !names.has(name))).toEqual([])
})
