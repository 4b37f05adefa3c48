/*
 * Paints the surfaces everything else lies on: boards, cloth and stone. The outer call turns
 * colours into values once, and paint then works from x and y alone, so the same spot looks the
 * same each time. There is no outline to test; height, surface and colour are set at whatever
 * point is asked for, up to a reach of 200.
 */
import { cloud } from '../noise'
import { dye, smooth, tint } from '../shapes'
import { colour, surfaceIndex, type Thing } from '../table'

const everywhere = 200
const satin = surfaceIndex('satin')
const matte = surfaceIndex('matte')

/** Boards side by side; the darker colour runs in the grain. */
export function planks(light: string, deep: string, { wide = 9, painted = false } = {}): Thing {
  const [pale, dark] = [colour(light), colour(deep)]
  return {
    reach: everywhere,
    paint(x, y, touch) {
      const place = (y + 400) / wide
      const plank = Math.floor(place)
      // Distance to the nearer side of the board, brought back to table units. With boards 9 wide,
      // y 0 gives place 44.44, so the sides are 4 and 5 away and edge is 4.
      const edge = Math.min(place - plank, plank + 1 - place) * wide
      // Shifts the noise for this board, so the grain doesn't run on across the gap.
      const own = plank * 7.31
      touch.surface = satin
      // The gap is finished here, before the grain is worked out. The surface was set above
      // because of this early return.
      if (edge < 0.07) {
        touch.high = 0
        dye(touch, dark, 0.2)
        return
      }
      const fine = cloud(x * 0.1 + own, y * 4.2 + own)
      const bend = cloud(x * 0.016 + own, y * 0.3 + own)
      const vein = Math.abs(((bend * 4.2 + y * 0.42 + 60) % 1) - 0.5) * 2
      dye(touch, pale, 1 + 0.07 * Math.sin(plank * 2.7))
      tint(
        touch,
        dark,
        painted ? 0.1 * Math.max(0, fine) : 0.3 * (1 - vein) * (1 - vein) + 0.2 * Math.max(0, fine),
      )
      touch.high = 0.1 * smooth(0.07, 0.24, edge) + 0.01 * fine + (painted ? 0.012 * vein : 0)
    },
  }
}

/** Woven cloth with a few soft folds. */
export function cloth(thread: string, { folds = 0.5, stripe = '', every = 0 } = {}): Thing {
  const ink = colour(thread)
  const line = stripe ? colour(stripe) : undefined
  return {
    reach: everywhere,
    paint(x, y, touch) {
      // A chequered weave of 13 threads to the unit, 0.025 lighter or darker. Floor and the lowest
      // bit keep the pattern going through negative coordinates.
      const weave = ((Math.floor(x * 13) + Math.floor(y * 13)) & 1) * 0.05 - 0.025
      const slub = 0.05 * cloud(x * 0.25, y * 8) + 0.05 * cloud(x * 8, y * 0.25)
      dye(touch, ink, 1 + weave + slub)
      if (line && every) {
        // The second remainder brings negative positions into range: with a repeat of 4, x -1
        // becomes 3 and across is 0.75. Stripes fill half of the repeat, and where two cross their
        // strengths add to 0.68.
        const across = (((x % every) + every) % every) / every
        const along = (((y % every) + every) % every) / every
        tint(touch, line, (across < 0.5 ? 0.34 : 0) + (along < 0.5 ? 0.34 : 0))
      }
      touch.high = 0.5 + folds * cloud(x * 0.028 + 3.1, y * 0.012 + 8.2) + 0.008 * weave
      // Strong folds can dip below zero, so the height is stopped there.
      if (touch.high < 0) touch.high = 0
      touch.surface = matte
    },
  }
}

/** Honed stone: clouds with a few veins. */
export function stone(base: string, deep: string, { veins = 0.5, rough = 0.012 } = {}): Thing {
  const [pale, dark] = [colour(base), colour(deep)]
  return {
    reach: everywhere,
    paint(x, y, touch) {
      const drift = cloud(x * 0.035, y * 0.035)
      // Veins lie where the noise passes through zero, which makes thin winding lines. Adding
      // drift bends them along with the clouds.
      const vein = Math.abs(cloud(x * 0.045 + drift * 0.7 + 5, y * 0.07 + 9))
      const grain = cloud(x * 3, y * 3)
      dye(touch, pale, 1 + 0.1 * drift + 0.05 * grain)
      tint(touch, dark, veins * smooth(0.06, 0, vein) + 0.25 * Math.max(0, drift))
      touch.high = 0.1 + rough * grain
      touch.surface = satin
    },
  }
}
