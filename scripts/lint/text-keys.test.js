// @vitest-environment node
import { Linter } from 'eslint'
import tseslint from 'typescript-eslint'
import { expect, it } from 'vitest'
import vueParser from 'vue-eslint-parser'
import textKeys from './text-keys.js'

const config = {
  files: ['**/*.vue'],
  languageOptions: { parser: vueParser, parserOptions: { parser: tseslint.parser } },
  plugins: { house: { rules: { 'text-keys': textKeys } } },
  rules: { 'house/text-keys': 'error' },
}
const faults = (script, template) =>
  new Linter()
    .verify(`<script setup lang="ts">${script}</script><template>${template}</template>`, config, 'a.vue')
    .map(({ message }) => message.split(/ key |: see/)[1])

it.each([
  ["t('common.ok')", []],
  ["t('common.okk')", ['common.okk']],
  // The key is built from a constant and a condition.
  ['t(`${texts}.monday`)', ['common.monday']],
  ["t(`${texts}.${isOpen ? 'ok' : 'shut'}`)", ['common.shut']],
  // The key is passed to a helper of the same file.
  ["say('okk')", ['common.okk']],
  // Parts that aren't known in this file can be anything. A loop's variable isn't the constant of the same name.
  ['t(`${texts}.${props.name}`)', []],
  ['t(`common.days.${props.name}.name`)', ['common.days.*.name']],
  ['<i v-for="texts in lists">{{ t(`${texts}.ok`) }}</i>', []],
  // A string that only looks like a key: it may also be the beginning of one.
  ["show('common.okk')", ['common.okk']],
  ["show('common.days')", []],
])('%s: %j', (call, expected) => {
  const script = "const texts = 'common'; const say = (name: string) => t(`${texts}.${name}`)"
  expect(faults(script, call.startsWith('<') ? call : `{{ ${call} }}`)).toEqual(expected)
  if (!call.startsWith('<')) expect(faults(`${script}; ${call}`, '')).toEqual(expected)
})
