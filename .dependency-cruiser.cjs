// Which way imports run: app > features > domain > core > platform and i18n. `ui` may ask core for texts and theme.
const features = 'radar|search|messages|account|dealroom|events|offer|add-offer|offer-tools|profile|admin'
const above = {
  platform: `app|${features}|domain|core|ui`,
  i18n: `app|${features}|domain|core|ui|platform`,
  core: `app|${features}|domain|ui`,
  domain: `app|${features}`,
  ui: `app|${features}|domain`,
}

module.exports = {
  forbidden: [
    {
      name: 'no-circles',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    // "geojson" is a package of types only.
    { name: 'no-missing-files', severity: 'error', from: {}, to: { couldNotResolve: true, pathNot: '^geojson$' } },
    ...Object.entries(above).map(([layer, upper]) => ({
      name: `${layer}-never-looks-up`,
      severity: 'error',
      from: { path: `^src/${layer}/` },
      to: { path: `^src/(${upper})/` },
    })),
    {
      name: 'features-never-import-the-app',
      severity: 'error',
      from: { path: `^src/(${features})/` },
      to: { path: '^src/app/' },
    },
    {
      name: 'features-meet-through-their-index',
      severity: 'error',
      from: { path: `^src/(${features})/` },
      to: { path: `^src/(${features})/`, pathNot: ['^src/$1/', `^src/(${features})/index\\.ts$`] },
    },
    {
      name: 'device-packages-only-in-platform',
      severity: 'error',
      from: { path: '^src/', pathNot: '^src/(platform|testing)/' },
      to: {
        path: 'node_modules/(expo-(notifications|location|calendar|secure-store|haptics|audio|video|image-picker|image-manipulator|document-picker|file-system|localization|store-review|device|constants|linking)|@react-native-async-storage|react-native-passkeys|react-native-maps|maplibre-gl)/',
      },
    },
    {
      name: 'service-and-app-stay-apart',
      severity: 'error',
      from: { path: '^src/' },
      to: { path: '^(service|e2e|scripts)/' },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '\\.test\\.tsx?$' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['react-native', 'import', 'require', 'default'],
      extensions: ['.ts', '.tsx', '.web.ts', '.web.tsx', '.native.ts', '.native.tsx', '.js', '.json'],
    },
  },
}
