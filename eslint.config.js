import js from '@eslint/js'
import tseslint from 'typescript-eslint'
import vue from 'eslint-plugin-vue'
import prettier from 'eslint-config-prettier'
import direction from './scripts/lint/import-direction.js'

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
    plugins: { house: { rules: { 'import-direction': direction } } },
    rules: {
      'house/import-direction': 'error',
      'no-restricted-properties': [
        'error',
        { object: 'window', property: 'open', message: 'Open addresses through services/links.' },
      ],
      'vue/no-v-html': 'error',
    },
  },
  { files: ['src/ui/RichText.vue'], rules: { 'vue/no-v-html': 'off' } },
  { files: ['src/services/links.ts'], rules: { 'no-restricted-properties': 'off' } },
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
