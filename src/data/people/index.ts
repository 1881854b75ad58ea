export { usePersonNames, usePublicProfile } from './people'
