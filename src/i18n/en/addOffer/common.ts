export const common = {
  yes: 'Yes',
  no: 'No',
  groundFloor: 'Ground floor',
  pickerEmpty: '‒',
  cancel: 'Cancel',
  settings: 'Settings',
  super: 'Great',
  alerts: {
    authError: {
      title: 'Sign in',
      message: 'Sign in to your account to publish the listing.',
    },
    completeOffer: {
      title: 'Finish your listing',
      fixData: 'Complete details',
    },
    validation: {
      title: 'Check your details',
      landRegistryFormat: 'Land registry number format is invalid. Use the pattern: WA4N/00012345/6',
    },
    error: {
      title: 'Could not publish the listing',
    },
    verificationRequired: {
      title: 'Verification required',
      message:
        'To publish a listing you must first verify: {{missing}}.\n\nGo to Profile → Contact details and complete SMS and email verification.',
      missingPhone: 'phone number',
      missingEmail: 'email address',
      and: 'and',
      goToProfile: 'Go to Profile',
    },
  },
}
