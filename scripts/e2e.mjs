// The browser tests alone, against a fresh build; arguments go to the runner (a file name, -t "name").
import { spawnSync } from 'node:child_process'
import { ensurePackages, ensureTestBrowsers, root } from './setup.mjs'

ensurePackages()
await ensureTestBrowsers()

const run = (args) =>
  spawnSync('npx', args, { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' }).status
const status =
  run(['vite', 'build', '--mode', 'sandbox', '--logLevel', 'warn']) ||
  run(['vitest', 'run', '--config', 'vitest.e2e.config.ts', ...process.argv.slice(2)])
process.exit(status ?? 1)
