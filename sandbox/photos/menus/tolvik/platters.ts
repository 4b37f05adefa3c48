/*
 * Lays out the big shared dishes, each a Photo under its own key, with food placed by hand on a
 * board or an oval dish. Places are centimetres from the middle of the dish, and nothing here fits
 * them to its size: a board reaches 21.5 by 13.2 from its middle, an oval dish 23 by 14.8. Within
 * a layer, what lies underneath is put first. The tables look some of these up by key, so a change
 * here shows there too.
 */
import { leaves } from '../../courses'
import type { Layer, Photo } from '../../photo'
import { boarded, dip, platter } from '../../serve'
import { baguetteSlice, cracker, crispbread } from '../../things/bakery'
import { blueCheese, brie, eggHalf, hardCheese, holeyCheese } from '../../things/dairy'
import { herring, prawn, roe } from '../../things/fish'
import {
  almond,
  blueberry,
  figHalf,
  grape,
  kiwi,
  melon,
  orangeSlice,
  raspberry,
  redGrape,
  strawberry,
  walnut,
} from '../../things/fruit'
import { carrot, cucumber, lemonSlice, onionRing, pepperStrip, radish, tomato } from '../../things/greens'
import { dill, leaf, sprig } from '../../things/herbs'
import { ham, roastBeef, salami, serrano, smokedSalmon } from '../../things/meat'
import { cherryTomato, olive } from '../../things/round'

const cheeses: Layer = (spot) => {
  // Brie is made to a size by its argument, while hardCheese is handed over as it is and can only
  // be sized with scale.
  spot.put(brie(5.6), -13.5, -5.6, { turn: -0.4 }).put(hardCheese, -12.4, 6.4, { turn: 0.6, scale: 1.2 })
  spot
    .put(blueCheese, 14, -7.4, { turn: 2.6, scale: 1.3 })
    .put(holeyCheese, 2.4, -7.4, { turn: -0.2, scale: 1.3 })
  spot
    .row(crispbread, 3, [6, 6.6], [14, 8], { turn: 0.3 })
    .row(cracker, 7, [-5.6, 9.4], [4, 10.4], { scale: 1.1 })
  spot.at(-1.6, 2.4).heap(redGrape, 24, 5, 3.2).at(14.6, 1.4).heap(figHalf, 5, 4.6, 2.4)
  // Nuts range over most of the board, 17 by 10 of its 21.5 by 13.2, so they come after the
  // cheeses and fall between them.
  spot.scatter(walnut, 9, 17, 10).scatter(almond, 9, 17, 10)
}
const tapas: Layer = (spot) => {
  spot.put(brie(5), -14, -6.6, { turn: -0.4 }).put(hardCheese, -13, 6.6, { turn: 0.6, scale: 1.15 })
  spot.put(blueCheese, 15, -8, { turn: 2.5, scale: 1.1 })
  spot.row(salami(), 12, [-7.5, -9], [8.5, -7.4], { scale: 1.3 })
  spot.at(0.6, -0.6).heap(serrano, 14, 7.6, 4, { scale: 1.25 })
  spot.row(baguetteSlice, 7, [4.5, 9], [18, 5.6], { turn: 1.4, scale: 1.1 })
  spot.at(-3.6, 8.4).heap(olive, 26, 4.6, 2.8).at(13.6, -1.4).heap(grape, 18, 4, 3)
  spot.scatter(almond, 8, 17, 10).put(sprig(), 1, 4.2).put(sprig(), -8, 1, { turn: 1 })
}

/**
 * A half below the board's 13.2 crops its upper and lower edges: 13 loses 0.2 on each side, 12
 * loses 1.2. Tall pictures show more, since take() raises half for them.
 */
export const platters: Record<string, Photo> = {
  tapasfad: boarded(tapas, { half: 13 }),
  ostefad: boarded(cheeses, { half: 13 }),
  fiskefad: platter(
    (spot) => {
      // The leaves are a bed, so they must go down before the fish.
      leaves(spot, 15, 8)
      spot
        .at(-8, -3)
        .heap(smokedSalmon, 14, 7, 4.6, { scale: 1.25 })
        .at(7.6, -4)
        .heap(prawn, 50, 6, 3.8, { scale: 1.1 })
      spot.at(4.6, 6).heap(herring, 12, 5.4, 2.6, { scale: 1.1 }).at(-8, 6.4).heap(roe(), 160, 1.9)
      spot.row(lemonSlice, 6, [-3.4, 1.4], [4, 0.8]).scatter(dill, 8, 12, 6).scatter(onionRing(), 5, 6, 3)
    },
    { on: 'deep' },
  ),
  paalaegsfad: platter((spot) => {
    leaves(spot, 15, 8)
    spot.at(-9, -3.6).heap(roastBeef, 11, 6, 4).at(3, -5).heap(ham, 11, 6, 3.6, { scale: 1.1 })
    // The eggs get from and to, so they make an arc beside the meat instead of a full ring.
    spot.row(salami(), 9, [9, 0], [14, 5.6], { scale: 1.4 }).ring(eggHalf, 5, 4.4, { from: 1, to: 4.2 })
    spot.row(tomato, 5, [-13, 3.6], [-5, 7.4]).row(cucumber, 6, [0, 8.2], [8, 7.6]).scatter(sprig(), 4, 9, 5)
  }),
  groentfad: boarded(
    (spot, studio) => {
      spot
        .row(carrot(), 7, [-15, -9], [-7, 1], { turn: 2.3, scale: 0.95 })
        .at(-13, 7)
        .heap(radish, 30, 5.4, 4, { scale: 1.3 })
      // The second row is the first moved by 1 and 3.2 at both ends; move both together to keep
      // them parallel.
      spot
        .row(cucumber, 9, [-4, -8.6], [8, -9], { scale: 1.35 })
        .row(cucumber, 9, [-3, -5.4], [9, -5.8], { scale: 1.35 })
      spot
        .at(13.4, 6)
        .heap(cherryTomato, 28, 5.6, 4.8, { scale: 1.15 })
        .at(0.6, 8.4)
        .heap(pepperStrip, 70, 6.6, 2.8, { scale: 1.7 })
      // dip() returns a layer, called here at once with a moved spot. It needs the studio for the
      // bowl's colour, which is why this layer takes a second argument. With r 5 the sauce is 4.2
      // wide from its middle and 1.5 high.
      dip('#f7efd2', 5, '#7aa34a')(spot.at(1, 1.4), studio)
      dip('#e8a58c', 4)(spot.at(15.6, -5.4), studio)
    },
    { on: 'fresh', half: 12 },
  ),
  frugtfad: boarded(
    (spot) => {
      spot
        .at(-13, -4.6)
        .heap(melon(), 32, 6.4, 5.4, { scale: 1.25 })
        .at(0, -5.4)
        .heap(strawberry, 24, 6, 4.6, { scale: 1.15 })
      spot
        .row(kiwi, 7, [8.6, -9], [17, -7.6], { scale: 1.4 })
        .row(kiwi, 7, [8.2, -5], [17.6, -3.6], { scale: 1.4 })
      spot.row(orangeSlice, 6, [-17, 7], [-6, 8], { scale: 1.15 }).at(3.4, 5).heap(grape, 42, 6.4, 4.4)
      spot.at(14.6, 5).heap(raspberry, 40, 5, 4.4, { scale: 1.15 }).scatter(blueberry, 34, 17, 10)
      spot.scatter(leaf('#5f9a3a', 1.2, 0.6), 9, 15, 9)
    },
    { half: 12 },
  ),
}
