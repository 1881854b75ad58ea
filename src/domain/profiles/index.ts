export { getBestUserAvatarUrl } from './avatar'
export * from './missingVerifications'
export * from './publicProfile'
export * from './reviewsDistribution'
