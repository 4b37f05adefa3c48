/*
 * Sets the lint rules for the whole project, with the house's own rules for `src`. ESLint merges
 * the entries from top to bottom, and a later one wins for the files that it matches. That is why
 * the exceptions for single files follow the general bans, and why `prettier`, which turns off
 * rules about formatting, comes last.
 */
import js from '@eslint/js'
import tseslint from 'typescript-eslint'
import vue from 'eslint-plugin-vue'
import prettier from 'eslint-config-prettier'
import direction from './scripts/lint/import-direction.js'
import textKeys from './scripts/lint/text-keys.js'

/**
 * Each name is banned twice below, as a global and as a property of `window`, since one rule
 * doesn't see the other spelling.
 */
const storages = ['localStorage', 'sessionStorage', 'indexedDB', 'caches']
const throwingStorage = 'It throws in browsers that block cookies: use config/browserStorage.'

/**
 * Spread into two rules, for `loading` as a plain attribute and as a bound one. The pattern
 * accepts `v-text-field` as well as `VTextField`.
 */
const loadingBar = {
  element:
    '/^v-?(text-?field|textarea|select|autocomplete|combobox|(file|number|otp)-?input|field|card|switch|data-?table.*)$/i',
  message:
    'The loading bar of fields and cards is left out of the production build (build/unusedParts.ts), and works in development only.',
}

/**
 * An entry with `ignores` alone excludes these folders from linting altogether. Tests may use the
 * storages as globals, but `window.localStorage` stays forbidden to them.
 */
export default tseslint.config(
  { ignores: ['dist', 'node_modules', '.cache', 'public', 'test-results'] },
  js.configs.recommended,
  ...tseslint.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: tseslint.parser } },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    plugins: { house: { rules: { 'import-direction': direction, 'text-keys': textKeys } } },
    rules: {
      'house/import-direction': 'error',
      'house/text-keys': 'error',
      'no-restricted-globals': ['error', ...storages.map((name) => ({ name, message: throwingStorage }))],
      'no-restricted-properties': [
        'error',
        { object: 'navigator', property: 'locks', message: 'Use services/oneTabAtATime.' },
        ...storages.map((property) => ({ object: 'window', property, message: throwingStorage })),
        { object: 'window', property: 'open', message: 'Open addresses through services/links.' },
      ],
      'vue/no-v-html': 'error',
      'vue/no-restricted-static-attribute': ['error', { key: 'loading', ...loadingBar }],
      'vue/no-restricted-v-bind': ['error', { argument: 'loading', ...loadingBar }],
    },
  },
  { files: ['src/ui/RichText.vue'], rules: { 'vue/no-v-html': 'off' } },
  {
    files: [
      'src/services/links.ts',
      'src/config/browserStorage.ts',
      'src/services/oneTabAtATime.ts',
      'src/services/openTabs.ts',
    ],
    rules: { 'no-restricted-properties': 'off', 'no-restricted-globals': 'off' },
  },
  { files: ['src/**/*.test.ts'], rules: { 'no-restricted-globals': 'off' } },
  {
    rules: {
      'no-undef': 'off',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_', caughtErrors: 'none', ignoreRestSiblings: true },
      ],
      '@typescript-eslint/no-explicit-any': 'warn',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
    },
  },
  prettier,
)
