// @vitest-environment node
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { resolveConfig } from 'vite'
import { expect, it, vi } from 'vitest'
import { withoutSettings } from './vite'

// Each case runs the same three reads, with the setting placed either in an env file or in the
// process environment.
it.each(['a file', 'the shell'])(
  'reads settings from %s for the build that is hosted, and for nothing that runs with the sandbox',
  async (place) => {
    const root = mkdtempSync(join(tmpdir(), 'settings-'))
    const api = 'https://live.example'
    if (place === 'a file') writeFileSync(join(root, '.env.local'), `VITE_API_ORIGIN=${api}`)
    const read = async (command: 'build' | 'serve', mode?: string) => {
      // Set again before every read, since the plugin deletes VITE_ variables from process.env.
      // Otherwise the last read would find nothing, whatever the plugin did.
      if (place === 'the shell') vi.stubEnv('VITE_API_ORIGIN', api)
      const { env } = await resolveConfig(
        { root, mode, configFile: false, plugins: [withoutSettings()] },
        command,
      )
      return env.VITE_API_ORIGIN
    }
    try {
      expect(await read('build')).toBe(api)
      expect(await read('build', 'sandbox')).toBeUndefined()
      expect(await read('serve')).toBeUndefined()
    } finally {
      // Runs after a failed expectation too, so neither the variable nor the folder outlives the
      // case.
      vi.unstubAllEnvs()
      rmSync(root, { recursive: true })
    }
  },
)
