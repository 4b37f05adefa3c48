// One command for a newcomer: installs what is missing, serves the client with its sandbox, says what to open.
import { ensurePackages, root } from './setup.mjs'
import { warmUp } from './warmUp.mjs'

ensurePackages()

const { createServer } = await import('vite')
const server = await createServer({
  root,
  clearScreen: false,
  // A second server beside the first has its own port and its own cache of prepared packages.
  ...(process.env.PORT && {
    server: { port: Number(process.env.PORT), strictPort: true },
    cacheDir: `node_modules/.vite-${process.env.PORT}`,
  }),
})
await server.listen()

const origin =
  server.resolvedUrls?.local[0]?.replace(/\/$/, '') ?? `http://localhost:${server.config.server.port}`
const { addresses } = await server.ssrLoadModule('/sandbox/addresses.ts')

console.log('Preparing the first page ...')
// A page that could not be prepared is only slower.
await warmUp(origin).catch(() => undefined)

console.log('\nOpen in a browser:\n')
for (const { title, path } of addresses) console.log(`  ${title.padEnd(34)} ${origin}${path}`)
console.log('\nStop with Ctrl+C.')
