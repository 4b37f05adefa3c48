import { execFile } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { promisify } from 'node:util'
import { preview, type InlineConfig, type Plugin } from 'vite'
import type { TestProject } from 'vitest/node'

/** The origins of the applications that frame the client, which the build with the staff's pages trusts. */
interface Hosts {
  backOffice: string
  loyalty: string
}

declare module 'vitest' {
  interface ProvidedContext {
    origin: string
    /** The same client with the sandbox's staff pages in it. */
    staffOrigin: string
    hosts: Hosts
  }
}

async function serveBuild(config: InlineConfig = {}) {
  const server = await preview({
    preview: { port: 0, strictPort: false, host: 'localhost' },
    logLevel: 'warn',
    ...config,
  })
  const address = server.httpServer.address()
  if (!address || typeof address === 'string') throw new Error('The preview server has no port')
  return { server, origin: `http://localhost:${address.port}` }
}

/** Serves an empty page with another origin. Tests fill it with content. */
async function serveEmptyPage() {
  const server = createServer((_request, answer) => answer.setHeader('content-type', 'text/html').end())
    .listen(0, 'localhost')
    .unref()
  await once(server, 'listening')
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

const staffConfig = 'sandbox/staff/vite.config.ts'

const buildStaffPages = (hosts: Hosts) =>
  promisify(execFile)(
    'npx',
    ['vite', 'build', '--mode', 'sandbox', '--config', staffConfig, '--logLevel', 'error'],
    {
      env: {
        ...process.env,
        NODE_ENV: 'production',
        BACK_OFFICE_ORIGIN: hosts.backOffice,
        LOYALTY_ORIGIN: hosts.loyalty,
      },
      shell: process.platform === 'win32',
    },
  )

/** Builds the staff's pages when the first request comes, because few test files need them. */
function buildWhenAsked(hosts: Hosts): Plugin {
  let built: Promise<unknown> | undefined
  return {
    name: 'build-when-asked',
    enforce: 'pre',
    configurePreviewServer({ middlewares }) {
      middlewares.use((_request, _answer, next) => {
        built ??= buildStaffPages(hosts)
        built.then(() => next(), next)
      })
    },
  }
}

/** Serves the production build with its sandbox for all browser tests; E2E_ORIGIN names a running server instead. */
export default async function serve(project: TestProject) {
  const hosts = { backOffice: await serveEmptyPage(), loyalty: await serveEmptyPage() }
  project.provide('hosts', hosts)
  if (process.env.E2E_ORIGIN) {
    project.provide('origin', process.env.E2E_ORIGIN)
    project.provide('staffOrigin', process.env.E2E_ORIGIN)
    return
  }
  // The folder must exist when the server starts.
  mkdirSync('node_modules/.cache/staff-pages', { recursive: true })
  const client = await serveBuild()
  const withStaffPages = await serveBuild({ configFile: staffConfig, plugins: [buildWhenAsked(hosts)] })
  project.provide('origin', client.origin)
  project.provide('staffOrigin', withStaffPages.origin)
  return () => Promise.all([client.server.close(), withStaffPages.server.close()])
}
