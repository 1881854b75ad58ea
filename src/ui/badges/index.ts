export { EliteStatusBadges, type EliteStatusBadgesProps } from './EliteStatusBadges'
