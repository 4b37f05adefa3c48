import { preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    origin: string
  }
}

/** Serves the production build with its sandbox for all browser tests; E2E_ORIGIN names a running server instead. */
export default async function serve(project: TestProject) {
  if (process.env.E2E_ORIGIN) {
    project.provide('origin', process.env.E2E_ORIGIN)
    return
  }
  const server = await preview({
    preview: { port: 0, strictPort: false, host: 'localhost' },
    logLevel: 'warn',
  })
  const address = server.httpServer.address()
  if (!address || typeof address === 'string') throw new Error('The preview server has no port')
  project.provide('origin', `http://localhost:${address.port}`)
  return () => server.close()
}
