/*
 * Checks that two overlapping refreshes of the ingredient list still give each row once and in
 * order, against a fake server that hands out two rows per page.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../../../tests/testStore'

beforeEach(forgetVisits)

it.each([
  ['page after page', 5, 5, [0, 2, 4]],
  ['to the end of a list that is shorter than it says', 9, 5, [0, 2, 4, 5]],
  ['an empty list', 0, 0, [0]],
])('reads %s, and once only when asked twice', async (_name, total, length, expectedSkips) => {
  const rows = Array.from({ length }, (_row, id) => ({ id, tenantId: 100 }))
  const skips: number[] = []
  const { store } = await openTestStore({
    server: {
      'get /ingredients': ({ params }: { params?: { $skip: number } }) => {
        const skip = params?.$skip ?? 0
        skips.push(skip)
        return { total, data: rows.slice(skip, skip + 2) }
      },
    },
  })
  void store.dispatch('refreshIngredients')
  await store.dispatch('refreshIngredients')
  await vi.waitFor(() => expect(store.getters.ingredientsReadingFinished).toBe(true))
  expect(store.getters.ingredients).toEqual(rows)
  // The extra 0 is the one repeated first page. With 9 rows promised and 5 present, reading goes
  // 0, 2, 4, 5 and stops at the empty page.
  expect(skips).toEqual([0, ...expectedSkips])
})
