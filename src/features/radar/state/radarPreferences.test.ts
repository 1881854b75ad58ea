/*
 * Checks how a calibration becomes a request body: which gaps are filled, and when the area is
 * sent along.
 */
import { buildCanonicalRadarPreferencesDto, type RadarPreferencesFilters } from './radarPreferences'

describe('the request body of the radar preferences', () => {
  // The mode is in lower case on purpose, since it must be recognized in any case.
  const filters: RadarPreferencesFilters = {
    calibrationMode: 'map',
    transactionType: 'SELL',
    propertyType: 'ALL',
    city: 'Gdańsk',
    minArea: 0,
    requireGarden: true,
    matchThreshold: 70,
  }
  const build = (changes: Partial<RadarPreferencesFilters>, mapContext?: object | null) =>
    buildCanonicalRadarPreferencesDto({ userId: 3, filters: { ...filters, ...changes }, mapContext })

  test('has all fields, with null or false for missing ones', () => {
    // A `minArea` of 0 stays 0 and doesn't become null. Pushes count as on if not mentioned. The
    // latitude is converted from text, and a missing longitude doesn't remove the other two
    // values.
    expect(build({}, { lat: '54.35', lng: null, radius: 2.5 })).toEqual({
      userId: 3,
      transactionType: 'SELL',
      propertyType: null,
      city: 'Gdańsk',
      selectedDistricts: [],
      maxPrice: null,
      minArea: 0,
      minYear: null,
      requireBalcony: false,
      requireGarden: true,
      requireElevator: false,
      requireParking: false,
      requireFurnished: false,
      requireTwoLevel: false,
      pushNotifications: true,
      minMatchThreshold: 70,
      lat: 54.35,
      lng: null,
      radius: 2.5,
    })
  })

  test('has an area only if the radar was calibrated on the map', () => {
    const nowhere = { lat: null, lng: null, radius: null }
    // Coordinates are complete here, yet the `CITY` mode drops them.
    expect(build({ calibrationMode: 'CITY' }, { lat: 54.35, lng: 18.6, radius: 2 })).toMatchObject(nowhere)
    expect(build({})).toMatchObject(nowhere)
  })
})
