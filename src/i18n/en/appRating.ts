export const appRating = {
  enjoyTitle: 'Enjoying Brontavi?',
  enjoyBody: 'Your opinion helps us build a better app for property investors and owners.',
  enjoyYes: 'Yes, I love it!',
  enjoyNo: 'Could be better',
  starsTitle: 'Rate Brontavi',
  starsBody: 'Tap the stars. In the App Store you can add a short comment too.',
  starsHint: '4–5 stars opens the App Store review sheet.',
  thanksHighTitle: 'Thank you!',
  thanksHighBody: 'Your App Store review means a lot to us.',
  thanksLowTitle: 'Thanks for your honesty',
  thanksLowBody: 'We will keep improving. You can also contact us from your profile.',
  close: 'Close',
}
