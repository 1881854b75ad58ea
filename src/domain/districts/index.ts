// Separate from `places`, because only the forms for listings need all these points.
export { closestDistrict } from './closestDistrict'
export { pointsOfDistrict } from './districtPoints'
export { resolvePlace, strictPlace } from './resolvePlace'
