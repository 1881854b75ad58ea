export { getBestUserAvatarUrl } from './avatar'
export * from './publicProfile'
export * from './reviewsDistribution'
