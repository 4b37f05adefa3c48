/*
 * Turns the server's error codes into texts for the screen. A code leads through a table to a name
 * and a default text; the translator is asked for the name in the current language, and the
 * default steps in when it has nothing. Several codes may share a name, and so a translation,
 * while each keeps a default of its own. Invalid data takes another path, because its text is put
 * together from the messages that come with the error. A code outside both paths gives undefined,
 * which tells the caller to show nothing.
 */
import { translator } from './index'

/** The texts that customers see for the server's error codes: name below `knownErrors`, text when it is missing. */
const knownErrorMessages: Record<string, readonly [name: string, defaultText: string]> = {
  OrderCustomerDetailsUndefinedError: ['orderCustomerDetailsUndefinedError', 'Kundedata udefineret'],
  CapacityRulesInvalidInput: ['invalidInput', 'Invalid input'],
  CapacityRulesDateWeekdayUndefined: [
    'capacityRulesDateWeekdayUndefined',
    'Date or weekday must be selected',
  ],
  CapacityRulesLimitUndefined: ['capacityRulesLimitUndefined', 'Limit must be selected'],
  CapacityRulesShopUndefined: ['shopUndefined', 'Du mangler at vælge udleveringsbutik.'],
  CapacityRulesDepartmentUndefined: ['capacityRulesDepartmentUndefined', 'Department undefined'],
  CapacityRulesProductUndefined: ['capacityRulesProductUndefined', 'Product undefined'],
  PunchCardNumberOfPunches: [
    'punchCardNumberOfPunches',
    'Punch card rule must contain number of punches required for gift',
  ],
  PriceRulesShopUndefined: ['shopUndefined', 'Du mangler at vælge udleveringsbutik.'],
  PriceRulesProductError: [
    'priceRulesProductError',
    "You need to select a product, or check the 'Not product specific' checkbox",
  ],
  PickupRulesRequiredFields: ['pickupRulesRequiredFields', 'All required fields must have values'],
  PickupRulesInvalidInput: ['invalidInput', 'Invalid input'],
  PickupRulesTimeIntervalsMissed: ['pickupRulesTimeIntervalsMissed', 'Time rule must contain time intervals'],
  PickupRulesDatesMissed: ['pickupRulesDatesMissed', 'Date rule must contain date intervals'],
  PickupRulesShopUndefined: ['shopUndefined', 'Du mangler at vælge udleveringsbutik.'],
  PickupRulesProductUndefined: ['pickupRulesProductUndefined', 'Product undefined'],
  PickupRulesDuplicateRule: ['pickupRulesDuplicateRule', 'A rule with the same values already exists'],
  ProductInvalidEan: ['productInvalidEan', 'Dette er ikke et gyldigt EAN nummer'],
  TwoForOneOddProductNumberError: [
    'twoForOneOddProductNumberError',
    'Dette valg består som mimimum af to burgere - du betaler kun for én.',
  ],
  OrderCustomerNameUndefinedError: ['orderCustomerNameUndefinedError', 'Du mangler at indtaste et navn'],
  OrderCustomerEmailUndefinedError: ['orderCustomerEmailUndefinedError', 'Ugyldig email'],
  OrderCustomerDataUndefinedError: [
    'orderCustomerDataUndefinedError',
    'Du skal enten udfylde navn, email eller telefonnummer for at oprette ordren.',
  ],
  OrderCustomerTelUndefinedError: [
    'orderCustomerTelUndefinedError',
    'Du mangler at indtaste et telefonnummer',
  ],
  OrderShopUndefinedError: ['shopUndefined', 'Du mangler at vælge udleveringsbutik.'],
  ShopUndefinedError: ['shopUndefined', 'Du mangler at vælge udleveringsbutik.'],
  OrderPickupTimeUndefinedError: ['orderPickupTimeUndefinedError', 'Du skal vælge leveringstidspunktet'],
  OrderPickupTimeInvalidError: ['orderPickupTimeInvalidError', 'Du kan ikke bestille på dette tidspunkt'],
  OrderEmptyError: ['orderEmptyError', 'Ordren må ikke være tom'],
  OrderPickupDateUndefinedError: ['orderPickupDateUndefinedError', 'Du mangler at vælge udleveringsdato'],
  OrderPickupDateInvalidError: [
    'orderPickupDateInvalidError',
    'Du har valgt en ugyldig udleveringsdato, enten fordi den givne vare ikke sælges på den ønskede dag eller fordi bestillingsfristen ikke er overholdt.',
  ],
  OrderPickupDateInvalidErrorForBM100: [
    'orderPickupDateInvalidErrorForBM100',
    'Du har varer i kurven, som ikke kan sælges.',
  ],
  ProductCannotBeHeatedError: ['productCannotBeHeatedError', 'This product cannot be heated!!!'],
  ProductIsInactive: ['productIsInactive', 'kan ikke længere købes'],
  OrderCapacityLimitReachedError: [
    'orderCapacityLimitReachedError',
    'Kutikken har desværre ikke mulighed for at modtage din ordre grundet kapacitetsproblemer.',
  ],
  InvalidProductDeleteError: [
    'invalidProductDeleteError',
    'Only products that are not root, and not listed on admin and not in pending orders can be deleted',
  ],
  ResendEmailFailedError: ['resendEmailFailedError', 'Email re-sending failed'],
  UpsellRulesInvalidInput: ['invalidInput', 'Invalid input'],
  UpsellRulesShopUndefined: ['shopUndefined', 'Du mangler at vælge udleveringsbutik.'],
  TermsAndConditionsInput: ['invalidInput', 'nvalid input'],
  PriceRulesVoucherExistsRule: [
    'priceRulesVoucherExistsRule',
    'Denne voucher er allerede implementeret på en anden prisregel.',
  ],
  VouchersOnlinePosProductIdExistsRule: [
    'vouchersOnlinePosProductIdExistsRule',
    'Online POS-produkt-id findes allerede.',
  ],
  InsufficientCorvanePointsError: [
    'insufficientCorvanePointsError',
    'Ikke nok point til din ordrerabat. Tjek venligst din CorvanePOINT-rabat igen i kurven.',
  ],
}

/**
 * Builds the text from `validationResult`, which maps each field to its list of messages. Those
 * messages are shown as they come, without passing through the translator.
 */
function describeInvalidData(data: unknown): string {
  // `data` may be null or undefined, which can't be destructured, so an empty object takes its
  // place. The cast checks nothing at run time: a `validationResult` of another shape would get
  // through to the code below.
  const { validationResult } = (data ?? {}) as { validationResult?: Record<string, readonly string[]> }
  if (!validationResult) return 'Invalid data submitted'
  // Takes one message from each field, in the order of the fields. `slice` gives an empty list for
  // a field without messages, so no stray separator appears: `{ name: ['a', 'b'], email: [], tel:
  // ['c'] }` becomes `a; c`. A result without any messages gives an empty text, not undefined.
  return Object.values(validationResult)
    .flatMap((messages) => messages.slice(0, 1))
    .join('; ')
}

/** The text for an error code, or undefined if customers shouldn't see the error. */
export function knownErrorText(errorCode: string, data?: unknown): string | undefined {
  // This code has no entry in the table, so it must be handled before the lookup, which would
  // return undefined for it.
  if (errorCode === 'InvalidDataError') return describeInvalidData(data)
  // A plain lookup would also find what objects inherit, such as `toString`, and take it for an
  // entry.
  if (!Object.hasOwn(knownErrorMessages, errorCode)) return undefined
  // The check above makes sure that there is an entry; the empty pair only satisfies the type of
  // an indexed lookup.
  const [name, defaultText] = knownErrorMessages[errorCode] ?? ['', '']
  // `||` and not `??`, so that an empty translation gives way to the default too.
  // `ShopUndefinedError`, for example, asks for `knownErrors.shopUndefined` and falls back to the
  // Danish sentence in its entry. The translator is asked on each call, so the text follows a
  // change of language only if the caller asks again.
  return translator.rawText(`knownErrors.${name}`) || defaultText
}
