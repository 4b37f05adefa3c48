/*
 * Runs four shops through openingStatus as a brand outside the chain. Only kind and text are
 * compared, so the reopening text in next is left unchecked.
 */
import { expect, it } from 'vitest'
import type { SelectableShop } from '@/domains2/orders/shops/shop'
import { openingStatus } from './openingStatus'

const day = {
  openingTime: '13:00',
  closingTime: '22:00',
  temporarilyClosed: false,
  temporarilyClosedMessage: '',
}
const open = { ...day, enabled: true, openingTimeString: 'Open now' }
/**
 * Returns the last part of a key, so 'shopComponents.gt2.shopSelection.shopSelection.opens'
 * becomes 'opens' and the expected texts consist of key names.
 */
const t = (key: string) => key.split('.').pop()!

it.each([
  ['later', 'opens 13:00', { ...day, isOpeningLaterToday: true, openingTimeString: 'Still not open' }],
  ['open', 'open 13:00 - 22:00', open],
  ['closed', 'closes 22:00', { ...day, openingTimeString: 'Closed already' }],
  ['closed', 'tempClosed', { ...open, temporarilyClosed: true, temporarilyClosedMessage: 'New kitchen' }],
])('a burger restaurant that is %s says "%s"', (kind, text, shop) => {
  const status = openingStatus(shop as SelectableShop, { t, locale: 'da', isChain: false })
  expect(status).toMatchObject({ kind, text })
})
