/*
 * Turns the query string of a request into tests on text, keeps the records that pass all of them,
 * cuts the list to the limit and only then trims each record to the selected fields.
 */
import { refusal, type Call } from './http'

type Fields = Record<string, unknown>
type Condition = (value: unknown, asked: string[]) => boolean

const textOf = (value: unknown) => String(value ?? '')

const conditions: Record<string, Condition> = {
  $eq: (value, [asked]) => textOf(value) === asked,
  $in: (value, asked) => asked.includes(textOf(value)),
  // Both sides are compared as text: ISO dates sort correctly, but "10" comes before "9".
  $gte: (value, [asked = '']) => textOf(value) >= asked,
  $lte: (value, [asked = '']) => textOf(value) <= asked,
}

/** Filters a list by a query such as "pickupDate[$gte]=2027-03-10&$select[]=id&$limit=10". */
export function listAsked<T extends object>(c: Call, records: readonly T[]): Partial<T>[] {
  const { $limit, $select, ...filters } = Object.fromEntries(
    Object.entries(c.req.queries()).map(([name, values]) => [name.replace(/\[\]$/, ''), values]),
  )
  const tests = Object.entries(filters)
    .filter(([name]) => name !== 'tenantId')
    .map(([name, asked]) => {
      // "pickupDate[$gte]" gives the field pickupDate and the operator $gte. A plain "id" doesn't
      // match, so the whole name becomes the field and $eq applies.
      const [, field = name, operator = '$eq'] = /^(\w+)\[(\$\w+)\]$/.exec(name) ?? []
      const condition = conditions[operator]
      if (!condition) throw refusal(400, `The sandbox knows no ${name}`)
      return (record: Fields) => condition(record[field], asked)
    })
  return records
    .filter((record) => tests.every((passes) => passes(record as Fields)))
    .slice(0, Number($limit?.[0] ?? 10))
    .map((record) => {
      const chosen = Object.entries(record).filter(([name]) => !$select || $select.includes(name))
      return Object.fromEntries(chosen) as Partial<T>
    })
}
