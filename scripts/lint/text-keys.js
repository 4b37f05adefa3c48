import { readdirSync, readFileSync } from 'node:fs'
import path from 'node:path'

/*
 * A misspelt key leaves the page without that text. So the key in `t(key)` must exist in the text files. Other strings that
 * look like keys, such as a constant with which several keys begin, must at least be the beginning of one.
 */

const keysOf = (file) => {
  const [, ...rows] = readFileSync(file, 'utf8').split(/\r?\n/)
  return rows.map((row) => row.split('\t', 1)[0]).filter(Boolean)
}

function readKeys(root) {
  const folder = path.join(root, 'src/i18n')
  const tables = readdirSync(path.join(folder, 'texts')).map((name) => path.join('texts', name))
  const whole = ['additions.tsv', ...tables].flatMap((file) => keysOf(path.join(folder, file)))
  const groups = whole.flatMap((key) => Array.from(key.matchAll(/\./g), ({ index }) => key.slice(0, index)))
  // "admin" and "qel" are left out, because other names begin with them, too.
  const areas = new Set(groups.filter((group) => !/^(admin|qel)\b|\./.test(group)))
  return { whole: new Set(whole), groups: new Set(groups), areas }
}
let keys
const keysIn = (root) => (keys ??= readKeys(root))

/** Stands for a part of a key that can't be read from the file, such as a variable. */
const anything = '*'
const isOpen = (key) => key.includes(anything)

function isKnown(key, { whole }) {
  if (!isOpen(key)) return whole.has(key)
  const parts = key.split(anything).map((part) => part.replaceAll('.', '\\.'))
  const pattern = new RegExp(`^${parts.join('.+')}$`)
  return [...whole].some((known) => pattern.test(known))
}

/** The value of a constant of the same file. Inside a Vue template, a loop or slot may have its own by that name. */
function constantOf(node, { scopeManager }) {
  for (let place = node.parent; place; place = place.parent)
    if (place.variables?.some?.(({ id }) => id.name === node.name)) return undefined
  let scope
  for (let place = node; place && !scope; place = place.parent) scope = scopeManager.acquire(place, true)
  scope ??= scopeManager.scopes.find(({ type }) => type === 'module')
  while (scope && !scope.set.has(node.name)) scope = scope.upper
  const [definition] = scope?.set.get(node.name).defs ?? []
  const isConstant = definition?.parent?.kind === 'const' && definition.node.id.type === 'Identifier'
  return isConstant ? definition.node.init : undefined
}

/** All strings that an expression may result in. `given` has those of a function's parameters. */
function textsOf(node, code, given = {}) {
  const either = (...nodes) => nodes.flatMap((each) => textsOf(each, code, given))
  switch (node?.type) {
    case 'Literal':
      return typeof node.value === 'string' ? [node.value] : [anything]
    case 'TemplateLiteral':
      return node.quasis.reduce(
        (found, { value }, index) => {
          const between = index ? either(node.expressions[index - 1]) : ['']
          return found.flatMap((before) => between.map((text) => before + text + value.cooked))
        },
        [''],
      )
    case 'ConditionalExpression':
      return either(node.consequent, node.alternate)
    case 'TSAsExpression':
      return either(node.expression)
    case 'Identifier': {
      if (Object.hasOwn(given, node.name)) return given[node.name]
      const constant = constantOf(node, code)
      return constant ? textsOf(constant, code) : [anything]
    }
    default:
      return [anything]
  }
}

const isTranslation = ({ type, callee }) =>
  type === 'CallExpression' && callee.type === 'Identifier' && ['t', 'tc'].includes(callee.name)

/** What a call asks for: `t(key)` itself, or a helper such as `const text = (name) => t(`${texts}.${name}`)`. */
function askedBy(call, code) {
  if (isTranslation(call)) return textsOf(call.arguments[0], code)
  const helper = call.callee.type === 'Identifier' && constantOf(call.callee, code)
  if (helper?.type !== 'ArrowFunctionExpression' || !isTranslation(helper.body)) return []
  const given = helper.params.map(({ name }, index) => [name, textsOf(call.arguments[index], code)])
  return textsOf(helper.body.arguments[0], code, Object.fromEntries(given))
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
    const { sourceCode, cwd } = context
    const known = keysIn(cwd)
    const report = (node, key) => context.report({ node, messageId: 'unknown', data: { key } })

    const checkCall = (node) => {
      for (const key of askedBy(node, sourceCode)) {
        if (!isKnown(key, known)) report(node, key)
      }
    }
    const checkText = (node) => {
      if (isTranslation(node.parent)) return
      for (const key of textsOf(node, sourceCode)) {
        const looksLikeKey = /^\w+(\.\w+)+$/.test(key) && known.areas.has(key.split('.', 1)[0])
        if (looksLikeKey && !known.whole.has(key) && !known.groups.has(key)) report(node, key)
      }
    }
    const visitor = { CallExpression: checkCall, Literal: checkText, TemplateLiteral: checkText }
    const { defineTemplateBodyVisitor } = sourceCode.parserServices
    return defineTemplateBodyVisitor ? defineTemplateBodyVisitor(visitor, visitor) : visitor
  },
}
