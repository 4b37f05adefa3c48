import { routes, tenantOf, worldOf, type Call } from '../http'
import { photoOf } from '../photos'
import { picture, sizeOf } from '../pictures'
import { seedFor } from '../seed'

const owners: Record<string, number> = { bm2: 2, bm6: 6, bm100: 100, gt2: 100, gt3: 100, gtDemo: 1 }

/** The demo shares the restaurant chain's pictures, and gets them in its own colours. */
const isDemoVisited = (c: Call): boolean =>
  worldOf(c).requests.findLast(({ headers }) => headers['x-tenant-id'])?.headers['x-tenant-id'] === '1'

async function answer(c: Call, owner: string, folder: string, file: string): Promise<Response> {
  const named = Number(/^tid(\d+)$/.exec(owner)?.[1]) || owners[owner] || tenantOf(c)
  const tenantId = named === 100 && isDemoVisited(c) ? 1 : named
  const [width, height] = (c.req.query('d') ?? '').split('x').map(Number)
  const name = decodeURIComponent(file)
    .replace(/\.\w+$/, '')
    .replace(/_thumb$/, '')
  const isPhoto = file.endsWith('.jpg') && folder !== 'icons'
  const photo = isPhoto && (await photoOf(tenantId, name, ...sizeOf({ folder, name, width, height })))
  return c.body(
    photo ? new Uint8Array(photo) : picture({ folder, name, seed: seedFor(tenantId), width, height }),
    200,
    {
      'content-type': photo ? 'image/jpeg' : 'image/svg+xml',
      'cache-control': 'max-age=60',
    },
  )
}

/** The image host: it answers every name. */
export const imageHost = routes()
  .get('/:tree{static|dynamic}/:owner/images/:folder/:file', (c) => {
    const { owner, folder, file } = c.req.param()
    return answer(c, owner, folder, file)
  })
  .get('/:tree{static|dynamic}/:owner/:rest{.+}', (c) => {
    const { owner, rest } = c.req.param()
    return answer(c, owner, rest.includes('icons/') ? 'icons' : 'misc', rest.split('/').pop() ?? '')
  })
