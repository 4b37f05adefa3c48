/* Every test file starts at the same moment, so that no test depends on the day on which it runs. */
const { now } = Date
const ahead = Date.parse('2027-01-12T12:00:00+01:00') - now()
Date.now = () => now() + ahead
globalThis.Date = new Proxy(Date, {
  construct: (date, given, target) => Reflect.construct(date, given.length ? given : [now() + ahead], target),
})
