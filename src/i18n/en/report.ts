export const report = {
  reasons: {
    SPAM: {
      label: 'Spam or advertising',
      subtitle: 'Ads, fake listings, mass spam',
    },
    SCAM: {
      label: 'Fraud or scam',
      subtitle: 'Phishing, a fake price, requests to prepay outside the app',
    },
    HARASSMENT: {
      label: 'Harassment or offensive content',
      subtitle: 'Aggression, profanity, threats, persistent messages',
    },
    ILLEGAL_CONTENT: {
      label: 'Illegal content',
      subtitle: 'Breaches of the law, prohibited content, hate, discrimination',
    },
    MISLEADING_OFFER: {
      label: 'Misleading or false listing',
      subtitle: 'False description, photos, price, or location',
    },
    OTHER: {
      label: 'Other terms violation',
      subtitle: 'Something else — describe it briefly below',
    },
  },
  errors: {
    CANNOT_REPORT_SELF: {
      title: 'Cannot report yourself',
      message: 'You cannot report your own account. Change settings in Profile instead.',
    },
    CANNOT_REPORT_OWN_OFFER: {
      title: 'Cannot report your listing',
      message: 'This is your listing. Edit or remove it under “Manage listings”.',
    },
    RATE_LIMITED: {
      title: 'Too many reports',
      message: 'You have sent several reports recently. Please try again shortly.',
    },
    TARGET_NOT_FOUND: {
      title: 'Not found',
      message: 'This item no longer exists or was removed.',
    },
    INVALID_CATEGORY: {
      title: 'Invalid category',
      message: 'Select a reason from the list.',
    },
    MISSING_AUTH: {
      title: 'Sign in required',
      message: 'Sign in again to submit a report.',
    },
    default: {
      message: 'Please try again shortly. If it persists, email {{email}}.',
    },
  },
  missingTarget: {
    title: 'Missing data',
    message: 'Could not determine what to report. Please try again.',
  },
  headlineOffer: 'Report listing',
  headlineUser: 'Report user',
  pickReason: 'Choose a reason',
  detailsLabel: 'More details (optional)',
  detailsPlaceholder: 'E.g. price 70% below market, prepayment requests outside the app…',
  title: 'Report',
  submit: 'Submit report',
  submitFailed: 'Could not submit report',
  successTitle: 'Thank you for your report',
  successBody:
    'Your report was sent to Brontavi moderation — not to your in-app inbox. We will review it within 24 hours; if terms were violated we may hide the listing or block the account. We will write to you only if we need more information.',
  closeA11y: 'Close',
}
