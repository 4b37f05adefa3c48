// Builds the client and prints what it weighs, how a visit feels on a slow phone, and how fast it works out prices.
import { spawnSync } from 'node:child_process'
import { ensureBrowser, ensurePackages, root } from './setup.mjs'

ensurePackages()
process.env.CHROMIUM_PATH = await ensureBrowser()

const run = (args) =>
  spawnSync('npx', args, { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' }).status
process.exit(
  run(['vite', 'build', '--mode', 'sandbox', '--logLevel', 'error']) ||
    run(['tsx', 'scripts/bench.ts', ...process.argv.slice(2)]) ||
    0,
)
