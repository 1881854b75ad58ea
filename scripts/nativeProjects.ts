// What the generated Android and iOS projects need beyond the app's settings and its packages.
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
 * Android starts an app that it had ended with the intent that once launched it: the link or notification of this morning
 * would open again. A new one comes after that, before JavaScript could be told of it, which asks for it later.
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

/** Another font size would start the app from its beginning; React Native lays out anew by itself. */
const withoutStartForFontSize: ConfigPlugin = config =>
  withAndroidManifest(config, manifest => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults)
    const changes = new Set((activity['android:configChanges'] ?? '').split('|')).add('fontScale')
    activity['android:configChanges'] = [...changes].join('|')
    return manifest
  })

/** The template's share is too little for a release build of all the packages. */
const withRoomForGradle: ConfigPlugin = config =>
  withGradleProperties(config, properties => {
    const key = 'org.gradle.jvmargs'
    const others = properties.modResults.filter(entry => entry.type !== 'property' || entry.key !== key)
    const value = '-Xmx4096m -XX:MaxMetaspaceSize=1024m'
    properties.modResults = [...others, { type: 'property', key, value }]
    return properties
  })

/** Only a paid account may sign an app with this entitlement, which the package for notifications always adds. */
const withoutPushEntitlement: ConfigPlugin = config =>
  withEntitlementsPlist(config, entitlements => {
    delete entitlements.modResults['aps-environment']
    return entitlements
  })

/** The first plugin has the last word on what the others write. */
const withNativeProjects: ConfigPlugin<{ getsPushes: boolean }> = (config, { getsPushes }) =>
  [
    withoutOldIntents,
    withoutStartForFontSize,
    withRoomForGradle,
    ...(getsPushes ? [] : [withoutPushEntitlement]),
  ].reduce((changed, change) => change(changed), config)

export default withNativeProjects
