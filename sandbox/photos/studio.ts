/*
 * Gathers the light, table tops, glazes, wood and cloth of three brands into one lookup by number.
 * Each studio is a plain constant, so its table tops are built once, when the module loads, and
 * shared from then on. Only the napkin is a function, because its size comes from the caller.
 */
import type { Light } from './light'
import type { Thing } from './table'
import * as china from './things/china'
import { cloth, planks, stone } from './things/ground'

/** What a brand brings to its pictures: its light, its tables and what it serves on. */
export interface Studio {
  light: Light
  /** The first is the usual one; dark ones suit pale food. */
  tables: { pale: Thing; fresh: Thing; deep: Thing }
  glaze: china.Glaze
  /** For bowls and small dishes. */
  accent: china.Glaze
  /**
   * china.board lays the first colour over the whole board and tints the grain with the second, so
   * the order matters.
   */
  wood: readonly [light: string, deep: string]
  corner: number
  cutlery: string
  /**
   * Both are half lengths: napkin(8, 6) gives a cloth of about 16 by 12 centimetres.
   */
  napkin: (a: number, b: number) => Thing
}

const tolvik: Studio = {
  light: {
    from: [-0.72, -0.66, 1],
    sun: [1.04, 0.98, 0.88],
    sky: [0.32, 0.36, 0.42],
    softness: 0.2,
    exposure: 1.05,
    vignette: 0.22,
    colourfulness: 0.92,
  },
  tables: {
    pale: planks('#dcc39c', '#a98558'),
    fresh: planks('#eceae2', '#c4c0b2', { wide: 12, painted: true }),
    deep: planks('#1d5d66', '#0d3a42', { wide: 12, painted: true }),
  },
  glaze: { colour: '#f8f6f0', rim: '#0f5560' },
  accent: { colour: '#1d626c' },
  wood: ['#cf9f66', '#8a5c30'],
  corner: 1.2,
  cutlery: '#c6c8c6',
  // The last argument adds a stripe on either side of the middle; without it the cloth stays
  // plain.
  napkin: (a, b) => china.napkin(a, b, '#2b6a73', '#f3f1ea'),
}

const pimlo: Studio = {
  light: {
    from: [0.7, -0.6, 1.05],
    sun: [1.12, 0.94, 0.78],
    sky: [0.38, 0.33, 0.36],
    softness: 0.26,
    exposure: 1.08,
    vignette: 0.2,
    colourfulness: 0.96,
  },
  tables: {
    pale: cloth('#ecd3cc', { folds: 0.3 }),
    fresh: cloth('#f6efe6', { folds: 0.3, stripe: '#c98a9c', every: 5 }),
    deep: cloth('#6d2a49', { folds: 0.35 }),
  },
  glaze: { colour: '#fbf3ea' },
  accent: { colour: '#d99aa6' },
  wood: ['#e0b27c', '#a9733f'],
  corner: 5,
  cutlery: '#d3ad62',
  napkin: (a, b) => china.napkin(a, b, '#7a2f52'),
}

const nelvo: Studio = {
  light: {
    from: [-0.95, -0.3, 0.72],
    sun: [1.12, 0.98, 0.78],
    sky: [0.22, 0.25, 0.27],
    softness: 0.2,
    exposure: 0.98,
    vignette: 0.5,
    colourfulness: 0.84,
  },
  tables: {
    pale: cloth('#cfc8b4', { folds: 0.5 }),
    fresh: stone('#c9c7bb', '#8b8c80'),
    deep: stone('#3f443c', '#23261f', { veins: 0.35 }),
  },
  glaze: { colour: '#e9e3d4', speckled: true },
  accent: { colour: '#58613a', speckled: true },
  wood: ['#7d5433', '#3f2716'],
  corner: 0.6,
  cutlery: '#5d5b55',
  napkin: (a, b) => china.napkin(a, b, '#8b8f6c'),
}

/**
 * Just 2, 3 and 5 have an entry; another number gives undefined.
 */
export const studios: Readonly<Record<number, Studio>> = { 2: tolvik, 3: pimlo, 5: nelvo }
export type TableName = keyof Studio['tables']
