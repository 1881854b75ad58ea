export const passkey = {
  unsupportedTitle: 'Not available',
  unsupported:
    'On Android a passkey needs an app that is linked to the domain {{domain}} (Digital Asset Links). Install the latest version from Google Play, and make sure that you have Google Play Services and a fingerprint or PIN set up. Meanwhile, sign in with your email and password.',
  unsupportedBrowser: 'This browser has no passkeys.',
  noSession: 'You are not signed in — sign in again to manage your passkey.',
  account: 'Email: {{email}}. ',
  adding: {
    titles: {
      notEnrolled: 'Biometrics are off',
      rpIdMissing: 'Passkey setup error',
      rpIdForeign: 'Domain setup error',
      wrongDomain: 'Setup error',
      noProvider: 'Passkeys are unavailable right now',
      offline: 'No connection',
      alreadyRegistered: 'Passkey already active',
      signedOut: 'Session expired',
      server: 'Temporary server problem',
      default: 'Could not add the passkey',
    },
    texts: {
      notEnrolled: 'To add a passkey, turn on a fingerprint or PIN in the Android settings and try again.',
      rpIdMissing: 'The server sent no rp.id for the passkey. This has to be fixed on the backend (register-options).',
      rpIdForeign:
        'The server’s rp.id is “{{text}}”, but the Brontavi app belongs to the domain {{domain}}. The passkey backend has to be corrected.',
      wrongDomain:
        'The passkey’s domain doesn’t match. This is a problem with the app’s setup — sign in with your password and tell us through Settings → Help.',
      noProvider:
        'iOS reported a general passkey error. Check: (1) the device passcode, (2) Face ID/Touch ID, (3) iCloud Keychain in the Apple ID settings. If it still doesn’t work, rp.id and register-options have to be checked on the passkey backend.',
      offline: 'Could not reach the Brontavi™ server. Check your connection and try again.',
      alreadyRegistered:
        'This account already has a passkey. Turn the switch off and on again, or sign in with Face ID on the sign-in screen.',
      signedOut: 'Sign in again with your email and password, then turn on the passkey in Profile → Security.',
      server: 'The server had a problem while adding the passkey. Try again in a moment.',
      unexplained: '{{text}}',
      default:
        'Check the device passcode. Then sign out, sign in with your password and try again. If it still doesn’t work, write to Brontavi™ support — we keep the details of the error in our logs.',
      defaultOnIPhone:
        'Check the device passcode, Face ID/Touch ID and iCloud sync (Settings → [your name] → iCloud → Passwords and Keychain). Then sign out, sign in with your password and try again. If it still doesn’t work, write to Brontavi™ support — we keep the details of the error in our logs.',
    },
  },
  signingIn: {
    titles: {
      notOnServer: 'No passkey on this account',
      noCredential: 'No passkey on this iPhone',
      notEnrolled: 'Face ID/Touch ID is off',
      wrongDomain: 'Passkey setup error',
      offline: 'No connection',
      server: 'Temporary server problem',
      default: 'Face ID sign-in failed',
    },
    texts: {
      notOnServer:
        '{{account}}The server has no passkey for this account. Sign in with your password and turn on the passkey in Profile → Security.',
      noCredential:
        '{{account}}The server may show the passkey as active, but the iOS Keychain ({{domain}}) has no match on this device. Enter your email above, sign in with your password, then turn the passkey off and on again in Profile → Security and complete Face ID. If the passkey was on another phone, add it here anew.',
      notEnrolled:
        'Turn on biometrics in the iOS settings (Face ID / Touch ID) and set a passcode to sign in with a passkey. Meanwhile, you can sign in with your email and password.',
      wrongDomain:
        'The app and the server don’t agree on the domain. Sign in with your email and password and tell us through Settings → Help.',
      offline: 'Could not reach the Brontavi™ server. Check your connection and try again.',
      server: 'Passkey sign-in is unavailable for the moment. Use your email and password, or try again in a moment.',
      default: 'Could not confirm your identity. Try again, or sign in with your email and password.',
    },
  },
}
