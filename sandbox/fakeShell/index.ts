import { fileURLToPath } from 'node:url'
import { build } from 'esbuild'

export type ShellPlatform = 'ios' | 'android'

const compiled = new Map<ShellPlatform, Promise<string>>()

/** The fake shell as a classic script; a browser test gives it to `context.addInitScript({ content })`. */
export function shellScript(platform: ShellPlatform): Promise<string> {
  let script = compiled.get(platform)
  if (!script) {
    script = build({
      entryPoints: [fileURLToPath(new URL('./shell.ts', import.meta.url))],
      bundle: true,
      write: false,
      format: 'iife',
      target: 'es2022',
      define: { SHELL_PLATFORM: JSON.stringify(platform) },
    }).then(({ outputFiles }) => outputFiles[0]?.text ?? '')
    compiled.set(platform, script)
  }
  return script
}
