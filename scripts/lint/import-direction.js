import path from 'node:path'

// Lower layers never import higher ones; each entry may import itself and what stands after it.
const layers = [
  ['shell', 'main'],
  ['templates'],
  ['screens', 'admin', 'content'],
  ['ui'],
  ['router', 'store'],
  ['i18n'],
  ['domains2', 'helper', 'tenantSpecific'],
  ['services', 'providers'],
  ['config', 'boot'],
]

// The base: small modules that everyone may import, and that import only each other.
const base = [
  /^domains2\/libraries\//,
  /^store\/mutation-types$/,
  /^store\/storeInstance$/,
  /^router\/routerInstance$/,
  /^router\/routeNames$/,
  /^templates\/context$/,
]

const isBase = (file) => base.some((pattern) => pattern.test(file))
const layerOf = (file) => layers.findIndex((names) => names.includes(file.split('/')[0]))
const withoutExtension = (file) => file.replace(/\.(ts|js|vue)$/, '')

export default {
  meta: {
    type: 'problem',
    docs: { description: 'keep imports pointing from the shell down to the base' },
    schema: [],
    messages: {
      upward: '{{from}} may not import {{to}}: imports point from the shell down to the base.',
      base: '{{from}} belongs to the base, which imports only itself, not {{to}}.',
    },
  },
  create(context) {
    const root = path.join(context.cwd, 'src') + path.sep
    if (!context.filename.startsWith(root)) return {}
    const from = withoutExtension(context.filename.slice(root.length).split(path.sep).join('/'))
    if (from.endsWith('.test')) return {}

    const check = (node, source) => {
      if (!source || typeof source.value !== 'string') return
      const value = source.value
      let to
      if (value.startsWith('@/')) to = value.slice(2)
      else if (value.startsWith('.')) to = path.posix.join(path.posix.dirname(from), value)
      else return
      to = withoutExtension(to)
      if (to.startsWith('..') || isBase(to)) return
      if (isBase(from)) {
        context.report({ node, messageId: 'base', data: { from, to } })
      } else if (layerOf(to) !== -1 && layerOf(to) < layerOf(from)) {
        context.report({ node, messageId: 'upward', data: { from, to } })
      }
    }

    return {
      ImportDeclaration(node) {
        const typesOnly =
          node.importKind === 'type' ||
          (node.specifiers.length > 0 && node.specifiers.every((s) => s.importKind === 'type'))
        if (!typesOnly) check(node, node.source)
      },
      ExportNamedDeclaration(node) {
        if (node.source && node.exportKind !== 'type') check(node, node.source)
      },
      ExportAllDeclaration(node) {
        if (node.exportKind !== 'type') check(node, node.source)
      },
    }
  },
}
