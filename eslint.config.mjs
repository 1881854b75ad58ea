import reactHooks from 'eslint-plugin-react-hooks'
import tseslint from 'typescript-eslint'

// Visible texts belong in the translations. The rules find others by letters that English doesn't have, by the look of
// a sentence, or, for single words, by where they are used.
const letters = 'ąćęłńóśźżа-яё'
const sentence = `/^(?!.*[${letters}])[A-Z][a-z]+,? [a-z].*[a-z]/s`
// Except the currency sign and the name of a route.
const foreign = `/^(?!(zł|Wiadomości)$).*[${letters}]/is`
const word = '/^[A-Z]?[a-z]+[.!?…]?$/'
const shownNames = '/^(title|subtitle|label|text|message|hint|placeholder|aria-label)$/'
const forDevelopers = [
  'NewExpression[callee.name=/Error$/]',
  'CallExpression[callee.type="Super"]',
  'CallExpression[callee.object.name="console"]',
]
const textLike = look => `:matches(Literal[value=${look}], TemplateElement[value.raw=${look}])`
const bareTexts = [
  textLike(foreign),
  `${textLike(sentence)}:not(:matches(${forDevelopers}) *)`,
  `:matches(JSXAttribute[name.name=${shownNames}], Property[key.name=${shownNames}]) > Literal[value=${word}]`,
  'JSXText[value=/[a-z]{2}/i]',
]

const listingAddress = ':matches(Literal[value=/mobile.v1.offers$/], TemplateElement[value.raw=/mobile.v1.offers.?$/])'
const changesListing = `CallExpression:has(${listingAddress}):has(Property[key.name="method"] > Literal[value=/^P(UT|ATCH)$/])`

export default tseslint.config(
  { ignores: ['node_modules', 'dist', 'data', 'android', 'ios', '.expo', 'screenshots', '**/*.js', '**/*.cjs'] },
  ...tseslint.configs.recommended,
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: { 'react-hooks': reactHooks },
    rules: { 'react-hooks/rules-of-hooks': 'error', 'react-hooks/exhaustive-deps': 'error' },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      // Metro loads pictures and sounds with `require`.
      '@typescript-eslint/no-require-imports': ['error', { allow: ['\\.(png|jpg|mp3)$'] }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'no-console': ['error', { allow: ['warn', 'error'] }],
    },
  },
  {
    // Importing a single icon from the package's index would bundle all of them.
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
    // Screens use the components of `@/ui`, which set font, colour and spacing.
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
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: [
      // The texts of the admin console are Polish in every language.
      'src/features/admin/**',
      // Names of places, countries and courts.
      'src/core/countryNames.ts',
      'src/domain/districts/**',
      'src/domain/places/{circles,countries,strictCities}.ts',
      'src/domain/verification/landRegistryCourts.ts',
      'src/platform/location/{gazetteer,streets}.ts',
      'src/platform/map/web/world.ts',
      // Words that are compared with data from the service.
      'src/domain/listing/labels.ts',
      'src/domain/places/{locationDraft,streetAddress}.ts',
      'src/platform/passkeys/failures.ts',
      // Texts that are the same in every language: taglines of the launch animation, the terms, and messages to other
      // people.
      'src/shell/splash/taglines.ts',
      'src/features/account/terms/**',
      'src/domain/offerLinks.ts',
      'src/{i18n,testing}/**',
      'src/**/{showroom/**,showroom.tsx,fake.*,*.test.*,*.bench.ts}',
    ],
    rules: {
      'no-restricted-syntax': [
        'error',
        ...bareTexts.map(selector => ({
          selector,
          message: 'Texts stand in src/i18n/{pl,en,ru}: add a key and show it with t().',
        })),
        {
          selector: changesListing,
          message: "Change a listing through '@/data/listing', or the screens that show it won't know.",
        },
      ],
    },
  },
  { files: ['service/**/*.ts', 'scripts/**', 'e2e/**/*.ts'], rules: { 'no-console': 'off' } },
)
