import { readdirSync, readFileSync } from 'node:fs'
import path from 'node:path'

/* Whoever misspells the key of a text shows nothing in its place: `t('key')` must name one that the tables hold. */

const keysOf = (file) => {
  const [, ...rows] = readFileSync(file, 'utf8').split(/\r?\n/)
  return rows.map((row) => row.split('\t', 1)[0]).filter(Boolean)
}

const readKeys = (root) => {
  const folder = path.join(root, 'src/i18n')
  const tables = readdirSync(path.join(folder, 'texts')).map((name) => path.join('texts', name))
  return ['additions.tsv', ...tables].flatMap((file) => keysOf(path.join(folder, file)))
}
let keys
const allKeys = (root) => (keys ??= readKeys(root))

const escape = (text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')

/** What an argument may come to: whatever stands between the fixed parts of a template is left open. */
const patternOf = (node) => {
  if (node?.type === 'Literal' && typeof node.value === 'string') return escape(node.value)
  if (node?.type !== 'TemplateLiteral') return undefined
  return node.quasis.map(({ value }) => escape(value.cooked)).join('.+')
}

export default {
  meta: {
    type: 'problem',
    docs: { description: 'find misspelt keys of texts' },
    schema: [],
    messages: { unknown: 'No text has the key {{key}}: see src/i18n.' },
  },
  create(context) {
    if (/\.test\.\w+$/.test(context.filename)) return {}
    const check = (node) => {
      if (node.callee.type !== 'Identifier' || !['t', 'tc'].includes(node.callee.name)) return
      const [key] = node.arguments
      const pattern = patternOf(key)
      if (pattern === undefined || pattern === '.+') return
      const whole = new RegExp(`^${pattern}$`)
      if (!allKeys(context.cwd).some((known) => whole.test(known)))
        context.report({ node: key, messageId: 'unknown', data: { key: context.sourceCode.getText(key) } })
    }
    const visitor = { CallExpression: check }
    const { defineTemplateBodyVisitor } = context.sourceCode.parserServices
    return defineTemplateBodyVisitor ? defineTemplateBodyVisitor(visitor, visitor) : visitor
  },
}
