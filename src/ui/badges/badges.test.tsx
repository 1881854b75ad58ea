import { render, screen } from '@testing-library/react-native'

import { EliteStatusBadges } from '.'

test.each([
  [{ accountType: 'agency' }, ['Partner Brontavi']],
  [{ role: 'PRIVATE', user: { role: 'agent' } }, ['Agent Brontavi']],
  [{ role: 'PRIVATE', isPartner: true }, ['Partner Brontavi']],
  [{ role: ' admin ' }, ['ADMINISTRATOR', 'Partner Brontavi']],
  [{ user: { role: 'ADMIN', planType: 'agent' } }, ['ADMINISTRATOR', 'Agent Brontavi']],
  [{ owner: { userRole: 'AGENT' } }, []],
  [{ role: 'PRIVATE', isPartner: 'true' }, []],
  [null, []],
])('the user %j has the badges %j', (subject, titles) => {
  render(<EliteStatusBadges subject={subject} compact />)
  expect(screen.queryAllByText(/./).map(({ props }) => props.children)).toEqual(titles)
})
