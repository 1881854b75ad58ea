// Settings of the generated Android and iOS projects that neither `app.config.ts` nor the packages can make.
import {
  AndroidConfig,
  CodeGenerator,
  type ConfigPlugin,
  withAndroidManifest,
  withEntitlementsPlist,
  withGradleProperties,
  withMainActivity,
} from 'expo/config-plugins'

/**
 * Android restarts an app that it had killed with the intent of its first launch, which would open an old link or
 * notification again. A new intent arrives after that, before JavaScript can listen, so the activity keeps it.
 */
const withoutOldIntents: ConfigPlugin = config =>
  withMainActivity(config, activity => {
    const insertBefore = (anchor: string, tag: string, newSrc: string) => {
      const src = activity.modResults.contents
      const merged = CodeGenerator.mergeContents({ src, newSrc, tag, anchor, offset: 0, comment: '//' })
      activity.modResults.contents = merged.contents
    }
    insertBefore('override fun onCreate', 'new-intents', NEW_INTENTS)
    insertBefore('super.onCreate', 'old-intents', OLD_INTENTS)
    return activity
  })

const NEW_INTENTS = `
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`

const OLD_INTENTS = `
    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) intent = android.content.Intent()
`

/**
 * Without this, Android restarts the app after a change of the font size. React Native updates its layout by itself.
 */
const withoutStartForFontSize: ConfigPlugin = config =>
  withAndroidManifest(config, manifest => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults)
    const changes = new Set((activity['android:configChanges'] ?? '').split('|')).add('fontScale')
    activity['android:configChanges'] = [...changes].join('|')
    return manifest
  })

/** The template's memory limit is too low for a release build with all the packages. */
const withRoomForGradle: ConfigPlugin = config =>
  withGradleProperties(config, properties => {
    const key = 'org.gradle.jvmargs'
    const others = properties.modResults.filter(entry => entry.type !== 'property' || entry.key !== key)
    const value = '-Xmx4096m -XX:MaxMetaspaceSize=1024m'
    properties.modResults = [...others, { type: 'property', key, value }]
    return properties
  })

/** Only paid developer accounts can sign this entitlement, which `expo-notifications` always adds. */
const withoutPushEntitlement: ConfigPlugin = config =>
  withEntitlementsPlist(config, entitlements => {
    delete entitlements.modResults['aps-environment']
    return entitlements
  })

/** Must be the first plugin in `app.config.ts`, because Expo applies the first one's changes last. */
const withNativeProjects: ConfigPlugin<{ getsPushes: boolean }> = (config, { getsPushes }) =>
  [
    withoutOldIntents,
    withoutStartForFontSize,
    withRoomForGradle,
    ...(getsPushes ? [] : [withoutPushEntitlement]),
  ].reduce((changed, change) => change(changed), config)

export default withNativeProjects
