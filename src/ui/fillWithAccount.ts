import { watch } from 'vue'
import { store } from '@/store/storeInstance'

/**
 * Fills in the fields that are still empty when an account arrives after the page. The next customer on the device can sign in
 * in another tab: then what the account before had filled in is replaced, too, but nothing that was typed. It is also removed
 * when the customer logs out there. `known` reads what the store has about the customer.
 */
export function fillWithAccount<Name extends string>(
  fields: Record<NoInfer<Name>, string>,
  known: () => Record<Name, string>,
): void {
  const { getters } = store()
  const names = Object.keys(known()) as Name[]
  let owner = getters.signedInCustomer
  let filledIn = known()
  watch(
    () => [getters.signedInCustomer, getters.applicationUserLoggedIn && getters.personData],
    () => {
      if (!getters.applicationUserLoggedIn) {
        // Customers whose login runs out while they look at the form go on as guests, with what it has.
        if (document.hidden) for (const name of names) if (fields[name] === filledIn[name]) fields[name] = ''
        return
      }
      const isNextCustomer = Boolean(owner) && owner !== getters.signedInCustomer
      const own = known()
      for (const name of names) {
        const isOfFormer = isNextCustomer && fields[name] === filledIn[name]
        if (!fields[name] || isOfFormer) fields[name] = own[name]
      }
      owner = getters.signedInCustomer
      filledIn = own
    },
  )
}
