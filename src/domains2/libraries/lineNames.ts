/** These order lines can only be recognised by their names. The tills read the same names: don't change them. */

interface Named {
  name?: string | null
}

export const ORDER_DISCOUNT = 'Total Rabat'
export const DEPOSIT = 'Pant'

/** The discount on the whole order. */
export const isOrderDiscount = ({ name }: Named): boolean => name === ORDER_DISCOUNT

/** The size that a menu was ordered in. */
export const isMenuSize = ({ name }: Named): boolean => name === 'Menu Size'
