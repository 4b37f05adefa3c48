import type { Photo } from '../../photo'
import { baked, boarded, coffee, whole } from '../../serve'
import { disc, oval } from '../../shapes'
import { croissant, swirl } from '../../things/bakery'
import { crust, puddle } from '../../things/dairy'
import { blueberry, halfStrawberry, raspberry, redcurrant } from '../../things/fruit'
import { strand } from '../../things/greens'
import { leaf } from '../../things/herbs'
import { cake, dollop, drizzle, marzipanRing, square, tart } from '../../things/sweets'

const mint = leaf('#6a9a3a', 0.9, 0.45)
const coconut = strand(['#8a4f22', '#b5783c', '#6d3a18'], 0.6, 0.1)
const marzipanPiece = square('#d8a257', { half: 1.5, side: '#3b1c10', stripe: '#fffdf8' })

export const birthdayCake: Photo['lay'] = (spot) => {
  spot.put(cake(disc(12), 12, { tone: '#fff8ea' })).ring(dollop('#fffaf0', 1.9), 15, 9.9)
  spot.ring(raspberry, 15, 9.9, { lift: -0.7, scale: 1.15 }).heap(raspberry, 44, 6.2, 6.2, { scale: 1.1 })
  spot.scatter(redcurrant, 22, 6, 6).scatter(blueberry, 7, 5, 5).scatter(mint, 7, 5.4, 5.4)
}

export const cakes: Record<string, Photo> = {
  lagkage: whole(12, birthdayCake, { on: 'deep' }),
  jordbaertaerte: whole(12, (spot) => {
    spot.put(tart(12, { tone: '#f3dc96', surface: 'moist' }))
    for (const [count, r] of [
      [24, 9.6],
      [18, 7],
      [12, 4.5],
      [5, 2],
    ] as const)
      spot.ring(halfStrawberry, count, r, { lift: -0.1, scale: 1.22 })
    spot.scatter(mint, 6, 8)
  }),
  othellolagkage: whole(
    12,
    (spot) => {
      spot.put(cake(disc(12), 12, { tone: '#f0dcae', side: '#e3c88c', surface: 'satin' }))
      spot.put(puddle('#3b1a0c', 9.4, 9.4, { loose: 0.05, high: 0.3 })).ring(dollop('#fffaf0', 1.5), 18, 10.4)
      spot.put(drizzle('#f7ecd6', 7.4, 5, { swings: 7, thick: 0.2 }))
    },
    { on: 'fresh' },
  ),
  droemmekage: baked(15, 10.5, (spot) => {
    spot
      .put(crust(14, 9.5, '#a5622c', '#5c2c10', { rough: 0.4 }))
      .scatter(coconut, 800, 13.4, 8.8, { lift: -0.1 })
  }),
  kransekagetop: whole(
    10,
    (spot) => {
      ;[9.6, 8.3, 7, 5.7, 4.4, 3.1, 1.8].forEach((r, index) =>
        spot.put(marzipanRing(r), 0, 0, { lift: index * 1.1 }),
      )
    },
    { on: 'deep' },
  ),
  citronmaane: boarded(
    (spot) => {
      const half = (x: number, y: number) => Math.min(oval(17, 17)(x, y + 7), y + 7)
      spot
        .put(cake(half, 18, { tone: '#fffdf4', side: '#e9bf62', surface: 'wet', high: 4 }))
        .put(drizzle('#f2cf4a', 12, 3, { swings: 8 }), 0, 0.6)
      spot.scatter(strand(['#f2cf2c', '#e9b81c'], 0.8, 0.09), 60, 10, 3)
    },
    { half: 12 },
  ),
  kaffebord: {
    half: 19,
    beside: (spot, studio) => void spot.put(studio.napkin(9, 8), -27, 15, { turn: 0.2 }),
    lay(spot, studio) {
      whole(10, (at) => at.heap(swirl({ r: 3.4 }), 7, 5.6, 5.6)).lay(spot.at(-14, -7), studio)
      whole(10.5, birthdayCake).lay(spot.at(13, -4), studio)
      boarded((at) =>
        at.grid(
          [
            square('#3b1c10', { crumbs: 1 }),
            square('#f0c95c', { side: '#d9a24a' }),
            square('#fbe3e6', { stripe: '#c2506a' }),
          ],
          7,
          3,
          5,
        ),
      ).lay(spot.at(-15, 17, 0.05), studio)
      coffee(spot.at(30, 8), studio)
      coffee(spot.at(12.4, 16.4), studio)
    },
  },
  fredagskage: baked(15, 10.5, (spot) => {
    spot
      .put(crust(14, 9.5, '#5c2e16', '#2c1208', { rough: 0.25 }))
      .put(drizzle('#fbf3e4', 13, 8, { swings: 11, thick: 0.24 }))
    spot.scatter(raspberry, 26, 12, 8)
  }),
  kransekagestykker: boarded((spot) => spot.grid(marzipanPiece, 8, 4, 4.8, { turn: 0.5, scale: 1.15 }), {
    on: 'deep',
    half: 11.5,
  }),
  'bagerens-bord': {
    half: 24,
    lay(spot, studio) {
      whole(12, birthdayCake).lay(spot.at(9, -8), studio)
      boarded((at) => at.heap(croissant, 9, 14, 8, { scale: 1.25 })).lay(spot.at(-22, 12, 0.1), studio)
      whole(9, (at) => at.heap(swirl({ r: 3.6 }), 6, 5, 5)).lay(spot.at(21, 17), studio)
      coffee(spot.at(-18, -15), studio)
    },
  },
}
