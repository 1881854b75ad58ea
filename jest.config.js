// The same dates on every machine.
process.env.TZ = 'Europe/Warsaw'

const nodeProject = folder => ({
  displayName: folder,
  testEnvironment: 'node',
  testMatch: [`<rootDir>/${folder}/**/*.test.ts`],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  transform: {
    '\\.[jt]sx?$': [
      'babel-jest',
      { presets: ['babel-preset-expo'], caller: { name: 'metro', bundler: 'metro', platform: 'web', isServer: true } },
    ],
  },
})

const app = {
  displayName: 'app',
  // Jest looks up globals slowly: without this, the benchmark of the phone's map takes half as long again.
  sandboxInjectedGlobals: ['Math'],
  preset: 'jest-expo',
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
  // Features import a device capability by its folder. Tests get the fake in that folder.
  moduleNameMapper: {
    // At its public path the package has its single icons only as ES modules.
    '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
    '^@/platform/([a-zA-Z]+)$': '<rootDir>/src/platform/$1/fake',
    '^@/(.*)$': '<rootDir>/src/$1',
  },
  setupFilesAfterEnv: ['<rootDir>/src/testing/setup.ts'],
  transformIgnorePatterns: [
    '/node_modules/(?!(\\.pnpm|react-native|@react-native|@react-native-community|expo|@expo|@expo-google-fonts|react-navigation|@react-navigation|lucide-react-native|@shopify|supercluster|kdbush|cookie))',
    '/node_modules/react-native-reanimated/plugin/',
  ],
}

module.exports = {
  projects: [
    app,
    // Prints results for `npm run bench`.
    { ...app, displayName: 'bench', testMatch: ['<rootDir>/src/**/*.bench.tsx'] },
    // The app's own code and the real service, both in one process.
    { ...app, displayName: 'simulation', testMatch: ['<rootDir>/simulation/**/*.test.ts'] },
    nodeProject('service'),
    nodeProject('e2e'),
  ],
}
