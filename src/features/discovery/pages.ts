export { BrontaDiscoveryMode } from './BrontaDiscoveryMode'
