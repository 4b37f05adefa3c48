/*
 * Renders one tenant's picture as a JPEG: it looks up the photo and studio, takes the shot as raw
 * pixels and shrinks it to the size ordered.
 */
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
  // An order of 400 by 300 is shot at 680 by 510. Rounding matters, since sharp needs whole sizes
  // that match the raw buffer of three channels.
  const [wide, high] = [Math.round(width * 1.7), Math.round(height * 1.7)]
  return sharp(take(name, photo, studio, wide, high), { raw: { width: wide, height: high, channels: 3 } })
    .resize(width, height)
    .jpeg({ quality: 80, mozjpeg: true })
    .toBuffer()
}
