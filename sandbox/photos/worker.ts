import sharp from 'sharp'
import { photoNamed } from './menus'
import { take } from './photo'
import { studios } from './studio'

export interface Order {
  tenantId: number
  name: string
  width: number
  height: number
}

/** Takes the picture larger than asked, so that its edges become smooth. */
export default async function takeAndPrint({ tenantId, name, width, height }: Order): Promise<Uint8Array> {
  const photo = photoNamed(tenantId, name)
  const studio = studios[tenantId]
  if (!photo || !studio) throw new Error(`Tenant ${tenantId} has no picture "${name}"`)
  const more = width > 1000 ? 1.3 : 1.5
  const [wide, high] = [Math.round(width * more), Math.round(height * more)]
  return sharp(take(name, photo, studio, wide, high), { raw: { width: wide, height: high, channels: 3 } })
    .resize(width, height)
    .jpeg({ quality: 80, mozjpeg: true })
    .toBuffer()
}
