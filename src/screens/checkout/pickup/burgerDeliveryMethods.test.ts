/*
 * Checks which delivery methods a shop offers and in which order, and how the brand is written in
 * shop names.
 */
import { expect, it } from 'vitest'
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import { burgerDeliveryMethods, shopNameWithStop } from './burgerDeliveryMethods'

/**
 * "takeAway" has no value here, so its 2 comes from the enum.
 */
const settings = [
  { ref: 'takeAway', title: 'Take away' },
  { ref: 'eatIn', value: 0 },
]

// The shop's own order counts. Without a known method, the order of the settings does.
it.each<[DeliveryChoiceKey[] | undefined, number[]]>([
  [
    ['EAT_IN', 'TAKE_OUT'],
    [0, 2],
  ],
  [['TAKE_OUT'], [2]],
  [['PARKING_LOT', 'EAT_IN'], [0]],
  [['PARKING_LOT'], [2, 0]],
  [undefined, [2, 0]],
])('a shop with %j offers %j', (ofShop, expected) => {
  expect(burgerDeliveryMethods(ofShop, settings).map(({ value }) => value)).toEqual(expected)
})

it('writes the brand in a shop name as the brand does', () => {
  const names = ['Zeffan Aarhus', 'Zeffan. Aarhus', 'Aarhus', undefined]
  expect(names.map((name) => shopNameWithStop(name, 'Zeffan.'))).toEqual([
    'Zeffan. Aarhus',
    'Zeffan. Aarhus',
    'Aarhus',
    '',
  ])
})
