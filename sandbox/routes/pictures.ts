import { readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join, parse, type ParsedPath } from 'node:path'
import sharp from 'sharp'
import { routes, tenantOf, worldOf, type Call } from '../http'
import { seedFor } from '../seed'

const pictures = join(import.meta.dirname, '../pictures')

const owners: Record<string, number> = { bm2: 2, bm6: 6, bm100: 100, gt2: 100, gt3: 100, gtDemo: 1 }

/** The demo uses the addresses of the restaurant chain's pictures, but has its own files. */
const isDemoVisited = (c: Call): boolean =>
  worldOf(c).requests.findLast(({ headers }) => headers['x-tenant-id'])?.headers['x-tenant-id'] === '1'

/** A picture that is made for several frames has a file for each, which ends in its size: "festbord-640x560.webp". */
const frame = /-(\d+)x(\d+)$/

/** The brand's own picture, or a shared one, or another brand's, so that a new brand has pictures from the start. */
function findFile(brand: string, name: string, ratio: number): string | undefined {
  const files = readdirSync(pictures, { recursive: true, encoding: 'utf8' }).map((file) => ({
    file,
    ...parse(file),
  }))
  const distance = (file: ParsedPath) => {
    const [, width = 8, height = 5] = frame.exec(file.name) ?? []
    return Math.abs(Math.log(Number(width) / Number(height) / ratio))
  }
  const rank = ({ dir }: ParsedPath) => (dir === brand ? 0 : dir === 'shared' ? 1 : 2)
  const [best] = files
    .filter((file) => file.name.replace(frame, '') === name)
    .sort((a, b) => rank(a) - rank(b) || distance(a) - distance(b))
  return best && join(pictures, best.file)
}

/** The image host: it scales photos to the size that an address asks for, such as "?d=358x224". */
export const imageHost = routes().get('/:tree{static|dynamic}/:owner/:path{.+}', async (c) => {
  const { owner, path } = c.req.param()
  const named = Number(/^tid(\d+)$/.exec(owner)?.[1]) || owners[owner] || tenantOf(c)
  const { brandName, colours } = seedFor(named === 100 && isDemoVisited(c) ? 1 : named)
  const brand = /^\w+/.exec(brandName.toLowerCase())?.[0] ?? ''
  const name = parse(path)
    .name.replace(/_thumb$/, '')
    .trim()
    .toLowerCase()
  const [width = 0, height = 0] = (c.req.query('d') ?? '').split('x').map(Number)
  const ratio = width && height ? width / height : 8 / 5
  const file = findFile(brand, name, ratio)
  if (!file) return c.notFound()

  const send = (picture: Buffer | string, type: string) =>
    c.body(typeof picture === 'string' ? picture : new Uint8Array(picture), 200, {
      'content-type': `image/${type}`,
      'cache-control': 'max-age=60',
    })
  // Brands share drawings, each in its own colour.
  if (file.endsWith('.svg'))
    return send((await readFile(file, 'utf8')).replaceAll('currentColor', colours.main), 'svg+xml')
  if (!width) return send(await readFile(file), 'webp')
  // Send more pixels than asked for, because most screens have a higher density.
  const scale = Math.max(1.2, 320 / width)
  const [wide, high] = [width, height].map((length) => Math.round(length * scale) || undefined)
  return send(await sharp(file).resize(wide, high).jpeg().toBuffer(), 'jpeg')
})
