import { execFile } from 'node:child_process'
import { mkdirSync } from 'node:fs'
import { promisify } from 'node:util'
import { preview, type InlineConfig, type Plugin } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    origin: string
    /** The same client with the sandbox's staff pages in it. */
    staffOrigin: string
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

const staffConfig = 'sandbox/staff/vite.config.ts'

const buildStaffPages = () =>
  promisify(execFile)('npx', ['vite', 'build', '--config', staffConfig, '--logLevel', 'error'], {
    env: { ...process.env, NODE_ENV: 'production' },
    shell: process.platform === 'win32',
  })

/** Few test files visit the staff's pages: the first request waits for their build. */
function buildWhenAsked(): Plugin {
  let built: Promise<unknown> | undefined
  return {
    name: 'build-when-asked',
    enforce: 'pre',
    configurePreviewServer({ middlewares }) {
      middlewares.use((_request, _answer, next) => {
        built ??= buildStaffPages()
        built.then(() => next(), next)
      })
    },
  }
}

/** Serves the production build with its sandbox for all browser tests; E2E_ORIGIN names a running server instead. */
export default async function serve(project: TestProject) {
  if (process.env.E2E_ORIGIN) {
    project.provide('origin', process.env.E2E_ORIGIN)
    project.provide('staffOrigin', process.env.E2E_ORIGIN)
    return
  }
  // A server finds its folder when it starts.
  mkdirSync('node_modules/.cache/staff-pages', { recursive: true })
  const client = await serveBuild()
  const withStaffPages = await serveBuild({ configFile: staffConfig, plugins: [buildWhenAsked()] })
  project.provide('origin', client.origin)
  project.provide('staffOrigin', withStaffPages.origin)
  return () => Promise.all([client.server.close(), withStaffPages.server.close()])
}
