// Apart from the other places: only whoever composes a listing needs all these points.
export { closestDistrict } from './closestDistrict'
export { pointsOfDistrict } from './districtPoints'
export { resolvePlace, strictPlace } from './resolvePlace'
