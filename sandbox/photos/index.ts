import { createHash } from 'node:crypto'
import { mkdir, readFile, readdir, rm, stat, writeFile } from 'node:fs/promises'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'esbuild'
import { Piscina } from 'piscina'
import { nameOfPhoto } from './menus'
import type { Order } from './worker'

const shelves = fileURLToPath(new URL('../../node_modules/.cache/sandbox-photos', import.meta.url))
interface Darkroom {
  folder: string
  /** Pictures are taken beside the server, a few at a time. */
  photographers: Piscina<Order, Uint8Array>
}
let darkroom: Promise<Darkroom> | undefined

const week = 7 * 24 * 3600 * 1000

/** Throws away what earlier drawings left, but not at once: another server may still work with them. */
async function tidyShelves(): Promise<void> {
  for (const name of await readdir(shelves)) {
    const folder = join(shelves, name)
    const { mtimeMs } = await stat(join(folder, 'worker.mjs')) // written by each start of a server
    if (Date.now() - mtimeMs > week) await rm(folder, { recursive: true, force: true })
  }
}

/** Has a folder for this version of the drawings. */
async function openDarkroom(): Promise<Darkroom> {
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('./worker.ts', import.meta.url))],
    bundle: true,
    write: false,
    platform: 'node',
    format: 'esm',
    external: ['sharp'],
  })
  const code = outputFiles[0]?.text ?? ''
  const version = createHash('sha1').update(code).digest('hex').slice(0, 10)
  const folder = join(shelves, version)
  await mkdir(folder, { recursive: true })
  const filename = join(folder, 'worker.mjs')
  await writeFile(filename, code)
  await tidyShelves().catch(() => undefined)
  const maxThreads = Math.max(1, Math.min(4, availableParallelism() - 2))
  return { folder, photographers: new Piscina({ filename, minThreads: 0, maxThreads, idleTimeout: 15_000 }) }
}

const taken = new Map<string, Promise<Uint8Array>>()

async function develop(order: Order): Promise<Uint8Array> {
  const { folder, photographers } = await (darkroom ??= openDarkroom())
  const file = join(folder, `${order.tenantId}-${order.name}-${order.width}x${order.height}.jpg`)
  const kept = await readFile(file).catch(() => undefined)
  if (kept) return kept
  const picture = await photographers.run(order)
  await writeFile(file, picture).catch(() => undefined)
  return picture
}

const widths = [320, 400, 480, 640, 800, 960, 1280, 1600]

/** The picture of a catering brand's dish or table, sharp enough for good screens; undefined for other brands. */
export function photoOf(tenantId: number, asked: string, width: number, height: number) {
  const name = nameOfPhoto(tenantId, asked)
  if (!name) return undefined
  const wide = widths.find((step) => step >= width * 1.1) ?? 1600
  // Sizes that differ by a rounded pixel share one picture.
  const order = { tenantId, name, width: wide, height: Math.round((wide * height) / width / 10) * 10 }
  const key = JSON.stringify(order)
  let picture = taken.get(key)
  if (!picture) taken.set(key, (picture = develop(order)))
  picture.catch(() => taken.delete(key))
  return picture
}
