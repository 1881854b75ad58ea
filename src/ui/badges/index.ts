export { EliteStatusBadges } from './EliteStatusBadges'
