// @vitest-environment node
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { resolveConfig } from 'vite'
import { expect, it } from 'vitest'
import { withoutSettings } from './vite'

it('reads the settings for the build that is hosted, and for nothing that runs with the sandbox', async () => {
  const root = mkdtempSync(join(tmpdir(), 'settings-'))
  try {
    writeFileSync(join(root, '.env.local'), 'VITE_API_ORIGIN=https://live.example')
    const read = async (command: 'build' | 'serve', mode?: string) =>
      (await resolveConfig({ root, mode, configFile: false, plugins: [withoutSettings()] }, command)).env
        .VITE_API_ORIGIN
    expect(await read('build')).toBe('https://live.example')
    expect(await read('build', 'sandbox')).toBeUndefined()
    expect(await read('serve')).toBeUndefined()
  } finally {
    rmSync(root, { recursive: true })
  }
})
