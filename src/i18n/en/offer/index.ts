import { closedOverlay, lifecycle } from './closedOffer'
import { detail } from './detail'
import { edit } from './edit'
import { money } from './money'
import { note } from './note'
import { portalImport } from './portalImport'
import { shared } from './shared'
import { verification } from './verification'

export const offer = {
  guestGate: {
    createAccountTitle: 'Create a free account',
    createAccountSub:
      'With a free account, you can see every listing, contact owners, and post your own listings at no charge.',
    register: 'Sign up',
    login: 'Sign in',
    phoneVerifyTitle: 'Verify your phone number',
    phoneVerifySub:
      'Everyone who negotiates on Brontavi is verified, so talks about price and dates are real, safe, and taken seriously.',
    phoneVerifyCta: 'Verify your number',
    later: 'Later',
  },
  badges: {
    partner: 'Partner Brontavi',
    agent: 'Agent Brontavi',
    administrator: 'ADMINISTRATOR',
  },
  lifecycle,
  closedOverlay,
  detail,
  shared,
  edit,
  money,
  note,
  portalImport,
  verification,
  archiveFailed: {
    title: 'The listing is still active',
    text: 'The sale was closed in the Dealroom, but the server didn’t take the listing off your Active list. Go to Profile → My listings, choose the listing → Manage → Withdraw.',
  },
}
