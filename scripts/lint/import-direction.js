import path from 'node:path'

/*
 * Imports point one way. In each folder listed here, a row may import itself and the rows below it. "files" stands for
 * files directly in the folder. `import type` and `import()` may point anywhere.
 */
const rows = {
  '': [
    'shell main',
    'templates admin',
    'screens content',
    'ui',
    'router store',
    'i18n',
    'domains2',
    'services providers',
    'config boot',
  ],
  'domains2/orders/': ['files', 'shops', 'pickup', 'receipt', 'pricing', 'selection', 'catalog'],
  'screens/': ['home staff', 'membership', 'account', 'checkout', 'tracking', 'shops', 'catalog', 'payment'],
}

/** The base: small modules that everyone may import, and that import only each other. */
const base = [
  /^domains2\/libraries\//,
  /^store\/mutation-types$/,
  /^store\/storeInstance$/,
  /^router\/routerInstance$/,
  /^router\/routeNames$/,
  /^router\/(whereabouts|dropFromAddress)$/,
  /^templates\/context$/,
]

/**
 * Code below the store should get what it needs as arguments. These files still read the live store: don't add any.
 */
const reachForStore = [
  'domains2/libraries/mask',
  'providers/LoggerProvider',
  'services/appUtils/availability',
  'services/appUtils/images',
  'services/appUtils/validation',
  'services/customer/appUsersQuery',
  'services/customer/punchCards',
  'services/http/interceptors',
  'services/idp/index',
  'services/idp/logout',
  'services/repositories/appUserRepository',
  'services/repositories/employeeDiscountTokenService',
  'services/repositories/orderRepository',
  'services/repositories/paymentsService',
  'services/repositories/termsAndConditionsRepository',
  'services/repositories/voucherRepository',
]

const reachesForStore = (from, to) =>
  to === 'store/storeInstance' && rowOf('', from) > rowOf('', to) && !reachForStore.includes(from)

const isBase = (file) => base.some((pattern) => pattern.test(file))

const rowOf = (folder, file) => {
  const inside = file.slice(folder.length)
  const name = folder && !inside.includes('/') ? 'files' : inside.split('/')[0]
  return rows[folder].findIndex((row) => row.split(' ').includes(name))
}

const pointsUp = (from, to) =>
  Object.keys(rows)
    .filter((folder) => from.startsWith(folder) && to.startsWith(folder))
    .some((folder) => rowOf(folder, to) !== -1 && rowOf(folder, to) < rowOf(folder, from))

/**
 * The folder of one screen, such as "screens/shops/picker". Other screens may only import from the folder above it, or from
 * a folder whose name ends in "Rules".
 */
const roomOf = (file) => /^screens\/[^/]+\/(?![^/]+Rules\/)[^/]+(?=\/)/.exec(file)?.[0]

const isPrivate = (from, to, source) =>
  from.startsWith('screens/') && roomOf(to) && roomOf(to) !== roomOf(from) && !source.endsWith('.vue')

const withoutExtension = (file) => file.replace(/\.(ts|js|vue)$/, '')

export default {
  meta: {
    type: 'problem',
    docs: { description: 'keep imports pointing from the shell down to the base' },
    schema: [],
    messages: {
      upward: '{{from}} may not import {{to}}: scripts/lint/import-direction.js lists who may import whom.',
      store: '{{from}} may not read the live store: let its callers hand in what it needs.',
      base: '{{from}} belongs to the base, which imports only itself, not {{to}}.',
      room: '{{to}} belongs to one screen: move what {{from}} needs of it one folder up.',
    },
  },
  create(context) {
    const root = path.join(context.cwd, 'src') + path.sep
    if (!context.filename.startsWith(root)) return {}
    const from = withoutExtension(context.filename.slice(root.length).split(path.sep).join('/'))
    if (from.endsWith('.test')) return {}

    const resolve = (source) => {
      if (source.startsWith('@/')) return withoutExtension(source.slice(2))
      return source.startsWith('.') && withoutExtension(path.posix.join(path.posix.dirname(from), source))
    }
    const faultOf = (to, source) => {
      if (reachesForStore(from, to)) return 'store'
      if (isBase(to)) return undefined
      if (isBase(from)) return 'base'
      if (pointsUp(from, to)) return 'upward'
      return isPrivate(from, to, source) ? 'room' : undefined
    }
    const check = (node) => {
      const source = node.source?.value
      const to = typeof source === 'string' && resolve(source)
      const messageId = to && !to.startsWith('..') && faultOf(to, source)
      if (messageId) context.report({ node, messageId, data: { from, to } })
    }

    return {
      ImportDeclaration(node) {
        const areTypes = node.specifiers.length > 0 && node.specifiers.every((s) => s.importKind === 'type')
        if (node.importKind !== 'type' && !areTypes) check(node)
      },
      ExportNamedDeclaration: (node) => node.exportKind !== 'type' && check(node),
      ExportAllDeclaration: (node) => node.exportKind !== 'type' && check(node),
    }
  },
}
