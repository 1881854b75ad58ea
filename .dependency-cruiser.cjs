// The layers from top to bottom. Each may import from all layers below it, never from one above.
const layers = ['shell', 'features', 'data|listing-ui', 'domain', 'core', 'platform|i18n']
const feature = '^src/features/([^/]+)/'

module.exports = {
  forbidden: [
    {
      name: 'no-circles',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    // The package "geojson" has only types.
    { name: 'no-missing-files', severity: 'error', from: {}, to: { couldNotResolve: true, pathNot: '^geojson$' } },
    ...layers.slice(1).map((layer, index) => ({
      name: `${layer}-never-looks-up`,
      severity: 'error',
      from: { path: `^src/(${layer})/` },
      to: { path: `^src/(${layers.slice(0, index + 1).join('|')})/` },
    })),
    {
      name: 'ui-knows-texts-and-theme-only',
      severity: 'error',
      from: { path: '^src/ui/' },
      to: { path: '^src/(shell|features|data|listing-ui|domain)/' },
    },
    {
      name: 'rules-know-no-ui',
      comment: 'The rules are plain functions: no React, no calls.',
      severity: 'error',
      from: { path: '^src/domain/' },
      to: {
        path: [
          '^src/ui/',
          '^src/core/api/',
          '^src/platform/(http|storage)/',
          'node_modules/(react|react-native|zustand)/',
        ],
      },
    },
    {
      name: 'features-meet-through-their-index',
      severity: 'error',
      from: { path: feature },
      to: { path: feature, pathNot: ['^src/features/$1/', '^src/features/[^/]+/index\\.ts$'] },
    },
    {
      name: 'shell-uses-the-doors-of-a-feature',
      severity: 'error',
      from: { path: '^src/shell/', pathNot: '^src/shell/showroom/' },
      to: { path: feature, pathNot: ['^src/features/[^/]+/index\\.ts$', '/pages\\.ts$'] },
    },
    {
      name: 'pages-load-when-opened',
      comment: 'A page weighs on the first screen as soon as anybody imports it in the plain way.',
      severity: 'error',
      from: {},
      to: { path: '^src/features/.+/pages\\.ts$', dynamic: false },
    },
    {
      name: 'phone-rules-load-when-needed',
      comment: 'They are larger than any page; `loadPhoneRules` gives them.',
      severity: 'error',
      from: { path: '^src/', pathNot: '^src/core/phone/numbers\\.ts$' },
      to: {
        path: ['^src/core/phone/numbers\\.ts$', 'node_modules/libphonenumber-js/'],
        dynamic: false,
        dependencyTypesNot: ['type-only'],
      },
    },
    {
      name: 'pages-are-opened-by-the-shell',
      severity: 'error',
      from: { pathNot: '^src/shell/' },
      to: { path: '^src/features/.+/pages\\.ts$' },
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
      name: 'the-app-knows-no-service-code',
      severity: 'error',
      from: { path: '^src/' },
      to: { path: '^(service|e2e|scripts|simulation)/' },
    },
    {
      name: 'the-service-shares-rules-only',
      comment: 'A rule that both sides must keep alike stands once, among the plain functions.',
      severity: 'error',
      from: { path: '^service/' },
      // Sample listings are placed where the browser's gazetteer finds their district.
      to: {
        path: '^(src|e2e|scripts)/',
        pathNot: ['^src/domain/', '^src/core/(read|dates/warsawClock)\\.ts$', '^src/platform/location/gazetteer\\.ts$'],
      },
    },
    {
      name: 'lib-knows-no-resource',
      comment: 'What it needs of them is handed in.',
      severity: 'error',
      from: { path: '^service/lib/' },
      to: { path: '^service/(?!lib/)', dependencyTypesNot: ['type-only'] },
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
