import { spawnSync } from 'node:child_process'
import { accessSync, constants, existsSync, readFileSync, statSync } from 'node:fs'
import path from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))

const run = (command, args) => {
  const { status } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) throw new Error(`${command} ${args.join(' ')} failed`)
}

/** For installers. Their output, which is hundreds of lines long, is only shown if they fail. */
const runQuietly = (command, args) => {
  const { status, stdout, stderr } = spawnSync(command, args, {
    cwd: root,
    encoding: 'utf8',
    maxBuffer: Infinity,
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
  if (status !== 0) throw new Error(`${command} ${args.join(' ')} failed:\n${stdout ?? ''}${stderr ?? ''}`)
}

/** Installs the packages on a fresh clone, and again when the lock file has changed since. */
export function ensurePackages() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`This project needs Node.js 20.19 or later; this is ${process.versions.node}.`)
    process.exit(1)
  }
  const installed = path.join(root, 'node_modules/.package-lock.json')
  const lock = path.join(root, 'package-lock.json')
  const fresh = existsSync(installed) && statSync(installed).mtimeMs >= statSync(lock).mtimeMs
  if (fresh || (existsSync(installed) && sameVersions(installed, lock))) return
  console.log('Installing packages …')
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel', 'error'])
}

// A checkout touches the lock file without changing it.
function sameVersions(installed, lock) {
  const versions = (file) => {
    const { packages } = JSON.parse(readFileSync(file, 'utf8'))
    return packages
  }
  const have = versions(installed)
  return Object.entries(versions(lock)).every(
    ([name, entry]) => name === '' || entry.optional || have[name]?.version === entry.version,
  )
}

const browserNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function onPath(name) {
  for (const folder of (process.env.PATH ?? '').split(path.delimiter)) {
    const file = path.join(folder, name)
    try {
      accessSync(file, constants.X_OK)
      return file
    } catch {
      // Not in this folder.
    }
  }
  return undefined
}

const findBrowser = () => process.env.CHROMIUM_PATH || browserNames.map(onPath).find(Boolean)

const hasApt = () => process.getuid?.() === 0 && Boolean(onPath('apt-get'))

function installWithApt(name) {
  runQuietly('apt-get', ['update', '-qq'])
  runQuietly('apt-get', ['install', '-y', '-qq', name])
}

/** Path of a full Chromium, installed when there is none. */
export async function ensureBrowser() {
  const found = findBrowser()
  if (found) return found

  console.log('Installing a browser for the tests …')
  if (hasApt()) {
    installWithApt('chromium')
    return findBrowser()
  }
  const { chromium } = await import('playwright-core')
  if (!existsSync(chromium.executablePath()))
    runQuietly(process.execPath, ['node_modules/playwright-core/cli.js', 'install', 'chromium'])
  return chromium.executablePath()
}

/** Path of Chromium without its window, in which the tests take little more than half the time, if it can be had. */
function ensureHeadlessShell() {
  const name = 'chromium-headless-shell'
  if (!onPath(name) && hasApt()) {
    try {
      installWithApt(name)
    } catch {
      console.log(`There is no ${name} to be had here: the tests take the full browser.`)
    }
  }
  return onPath(name)
}

/** Tells the browser tests which browsers they have. One that CHROMIUM_PATH names runs them all. */
export async function ensureTestBrowsers() {
  if (process.env.CHROMIUM_PATH) return
  process.env.CHROMIUM_PATH = await ensureBrowser()
  process.env.HEADLESS_SHELL_PATH = ensureHeadlessShell() ?? ''
}
