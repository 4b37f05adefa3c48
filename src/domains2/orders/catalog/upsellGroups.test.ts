/*
 * Builds a small catalog, splits the one group of product 'a' and compares the ids that end up in
 * the two lists. The split writes its result onto the group, so each case makes a catalog of its
 * own.
 */
import { describe, expect, it } from 'vitest'
import { makeCatalog, part, product } from '../../../../tests/catalogFixture'
import { NO_THANKS_PRODUCT, differentiateUpsellGroups } from './upsellGroups'
import type { GroupNode } from './types'

describe('upsell products of a group', () => {
  const entry = (id_ref: string, upsellProduct = false) => ({ id_ref, additionalDetails: { upsellProduct } })
  const split = (fields: Partial<GroupNode>, hasNewAddonsDesign = false) => {
    const products = [entry('big', true), entry('small'), entry('hidden', true)]
    const catalog = makeCatalog([
      ...['big', 'small', 'hidden'].map((id) => part(id, 1)),
      product('a', 1, { groups: [{ id: 'g', products, ...fields }] }),
    ])
    // 'hidden' is marked as upsell but cannot be picked up, so it has to be missing from both
    // lists.
    const canBePickedUp = ({ id }: { id: string }) => id !== 'hidden'
    differentiateUpsellGroups(catalog.getProduct('a'), { catalog, canBePickedUp, hasNewAddonsDesign })
    const lists = catalog.getProduct('a').groups?.[0]?.differentiatedGroup?.products
    // Stays undefined when the group was left undivided, which keeps that case apart from two
    // empty lists.
    return lists && [lists.upsell.map(({ id }) => id), lists.default.map(({ id }) => id)]
  }

  it('stand apart, and can be declined', () => {
    expect(split({})).toEqual([['big', NO_THANKS_PRODUCT.id], ['small']])
    expect(split({}, true)).toEqual([['big'], ['small']])
    expect(split({ options: { groupType: 'addons' } })).toBeUndefined()
  })
})
