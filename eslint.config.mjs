import reactHooks from 'eslint-plugin-react-hooks'
import tseslint from 'typescript-eslint'

export default tseslint.config(
  { ignores: ['node_modules', 'dist', 'data', 'android', 'ios', '.expo', 'tour', '**/*.js', '**/*.cjs'] },
  ...tseslint.configs.recommended,
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: { 'react-hooks': reactHooks },
    rules: { 'react-hooks/rules-of-hooks': 'error', 'react-hooks/exhaustive-deps': 'error' },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      // The bundler takes pictures and sounds by require.
      '@typescript-eslint/no-require-imports': ['error', { allow: ['\\.(png|jpg|mp3)$'] }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'no-console': ['error', { allow: ['warn', 'error'] }],
    },
  },
  {
    // One icon through the package's index brings all of them into the bundle.
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: 'lucide-react-native',
              allowTypeImports: true,
              message: "Import 'lucide-react-native/icons/<name>'.",
            },
          ],
        },
      ],
    },
  },
  {
    // Screens are built from our own pieces, which bring font, colour and spacing.
    files: ['src/**/*.tsx'],
    ignores: ['src/ui/**', 'src/platform/**', '**/*.test.tsx'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          paths: [
            { name: 'react-native', importNames: ['Text'], message: "Use Text from '@/ui'." },
            {
              name: 'react-native',
              importNames: ['Alert'],
              message: "Use showDialog from '@/ui': the toolkit's alert does nothing on the web.",
            },
            { name: 'react-native', importNames: ['Image'], message: "Use Photo from '@/ui'." },
          ],
        },
      ],
    },
  },
  { files: ['service/**/*.ts', 'scripts/**', 'e2e/**/*.ts'], rules: { 'no-console': 'off' } },
)
