import { readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import type { Connect, Plugin } from 'vite'
import { addStaffPages, staffCookie } from './staff/startPage.ts'

type Sandbox = typeof import('./app')

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

const servedPaths =
  /^\/(api|sandbox(?!\/staff\/)|cdn|content|outside|payment-page|membership-page|isNotGigyaUser|v2\/logout|[\w-]+\/oauth|version\.json)(\/|$)/

const wantsPage = (req: IncomingMessage, path: string) =>
  req.method === 'GET' && (req.headers.accept ?? '').includes('text/html') && !/\.\w+$/.test(path)

interface Host {
  load: () => Promise<Sandbox>
  startPage: (url: string, withStaffPages: boolean) => Promise<string>
}

/** Opening one of these addresses adds the staff's pages to all later visits, until a customer's device is chosen. */
const staffPath = /^\/admin(\/|$)/

function middleware({ load, startPage }: Host): Connect.NextHandleFunction {
  const answer = async (req: IncomingMessage, res: ServerResponse, path: string): Promise<boolean> => {
    if (servedPaths.test(path)) {
      const { app } = await load()
      await getRequestListener((request, env) => app.fetch(request, env), { overrideGlobalObjects: false })(
        req,
        res,
      )
      return true
    }
    const hasCookie = (name: string) => new RegExp(`(^|;\\s*)${name}=`).test(req.headers.cookie ?? '')
    if (wantsPage(req, path) && (staffPath.test(path) || hasCookie(staffCookie))) {
      res.setHeader('set-cookie', `${staffCookie}=true; Path=/; SameSite=Lax`)
      res.setHeader('content-type', 'text/html; charset=utf-8')
      res.end(await startPage(req.url ?? '/', true))
      return true
    }
    // The fake shell's script must run before all others.
    if (wantsPage(req, path) && hasCookie('sandbox-shell')) {
      res.setHeader('content-type', 'text/html; charset=utf-8')
      // The in-app browser has returned to the shop. Its frame stays empty: the fake shell only needs the address.
      if (req.headers['sec-fetch-dest'] === 'iframe') return Boolean(res.end('<!doctype html>'))
      const html = await startPage(req.url ?? '/', false)
      res.end(html.replace(/<head[^>]*>/i, (head) => `${head}<script src="/sandbox/shell.js"></script>`))
      return true
    }
    return false
  }

  return (req, res, next) => {
    const path = (req.url ?? '/').split(/[?#]/)[0] ?? '/'
    answer(req, res, path).then((answered) => answered || next(), next)
  }
}

/**
 * Settings are for the build that is hosted, which stands in `dist`. They may name a live backend, so what runs with the
 * sandbox reads none, neither from files nor from the shell that started it.
 */
export const withoutSettings = (): Plugin => ({
  name: 'without-settings',
  config({ build }, { command, mode }) {
    if (command === 'build' && mode !== 'sandbox') return undefined
    for (const name of Object.keys(process.env)) if (name.startsWith('VITE_')) delete process.env[name]
    return { envDir: false, build: { outDir: build?.outDir ?? '.cache/build' } }
  },
})

/** Mounts the sandbox into the dev and preview servers, so that one origin serves the client and its backend. */
export function sandbox(): Plugin {
  return {
    name: 'sandbox',
    apply: (_config, env) => env.command === 'serve' && env.mode !== 'test',
    configureServer(server) {
      const { root } = server.config
      server.middlewares.use(
        middleware({
          load: () => server.ssrLoadModule(here('./app.ts')) as Promise<Sandbox>,
          startPage: (url, withStaffPages) => {
            const html = readFileSync(join(root, 'index.html'), 'utf8')
            return server.transformIndexHtml(url, withStaffPages ? addStaffPages(html) : html)
          },
        }),
      )
    },
    // Changes of the sandbox apply from the next request on, without reloading the page.
    hotUpdate: ({ file }) => (file.startsWith(here('./')) ? [] : undefined),
    async configurePreviewServer(server) {
      const { createServer } = await import('vite')
      const loader = await createServer({
        root: server.config.root,
        configFile: false,
        envDir: false,
        cacheDir: 'node_modules/.vite-sandbox',
        server: { middlewareMode: true, hmr: false, ws: false, watch: null },
        optimizeDeps: { noDiscovery: true },
        appType: 'custom',
        resolve: { alias: { '@': here('../src'), '~sandbox': here('.') } },
      })
      server.httpServer.on('close', () => void loader.close())
      const outDir = resolve(server.config.root, server.config.build.outDir)
      server.middlewares.use(
        middleware({
          load: () => loader.ssrLoadModule(here('./app.ts')) as Promise<Sandbox>,
          startPage: async () => readFileSync(join(outDir, 'index.html'), 'utf8'),
        }),
      )
    },
  }
}
