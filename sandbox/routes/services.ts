/*
 * Stands in for the smaller services around the shop: log intake, newsletter, robot check, texts,
 * version and address search. Most answers are worked out from the seed and the constants here.
 * The newsletter is the exception, as its entries are written to the world and read back from
 * there. Texts can be fetched through `localization` or as whole files through `content`, and both
 * rely on `servedTexts` and `catalogTexts`, so a change to those shows in both.
 */
import type { CombinedTexts, TenantLanguage, TextTree } from '@/services/contracts'
import type { Language } from '@/i18n/build/catalogs'
import { bodyOf, routes, seedOf, tenantOf, worldOf, type Call } from '../http'
import { seedFor } from '../seed'
import { servedTexts } from '../seed/texts'

/** Accepts logs. `GET /sandbox/requests` shows them. */
export const logs = routes()
  .post('/clientlogging', (c) => c.json({}))
  .post('/logger', (c) => c.json({}))

/**
 * What the client sends inside `params`. `tenantId` is not stored, so a subscription is known by
 * its email address alone.
 */
interface Subscriber {
  tenantId: number
  email: string
  status?: string
  mergeFields?: unknown
}

const subscribe = async (c: Call) => {
  const {
    email = '',
    mergeFields,
    status = 'subscribed',
  } = (await bodyOf<{ params: Subscriber }>(c)).params ?? {}
  // The key is in lower case here and in the GET route, so "Ann@x" and "ann@x" are one subscriber.
  // POST and PUT both replace the whole entry: merge fields left out of a later call are gone.
  worldOf(c).newsletter.set(email.toLowerCase(), { status, mergeFields })
  return c.json({})
}

export const newsletter = routes()
  .get('/mailchimp-newsletter', (c) => {
    const entry = worldOf(c).newsletter.get((c.req.query('email') ?? '').toLowerCase())
    // An unknown subscriber is not an error: the answer is 204 without a body.
    return entry ? c.json(entry) : c.body(null, 204)
  })
  .post('/mailchimp-newsletter', subscribe)
  .put('/mailchimp-newsletter', subscribe)
  .post('/recaptcha/v3', async (c) => {
    // A missing token gives `success: false`, but the score is still 0.9, so callers have to look
    // at both.
    const { token } = await bodyOf(c)
    // Tests send this token to be taken for a robot.
    return c.json({ success: Boolean(token), score: token === 'robot' ? 0.1 : 0.9 })
  })

/**
 * A language without a name here is shown by its code.
 */
const languageNames: Record<string, string> = {
  da: 'Dansk',
  en: 'English',
  no: 'Norsk',
  de: 'Deutsch',
  fo: 'Føroyskt',
}

/**
 * The order of the codes is the order in the answer. Tenants not listed get Danish, then English.
 */
const ownLanguages: Record<number, string[]> = {
  1: ['en', 'da'],
  102: ['fo', 'en'],
  103: ['no', 'en'],
  104: ['de', 'en'],
}

const languagesOf = (tenantId: number): TenantLanguage[] =>
  (ownLanguages[tenantId] ?? ['da', 'en']).map((languageCode) => ({
    languageCode,
    language: languageNames[languageCode] ?? languageCode,
    tenantId,
  }))

/**
 * Faroese borrows the Danish catalog texts. A language the seed doesn't have gives an empty tree,
 * not an error, unlike `servedTexts`, whose missing result the routes turn into a 404.
 */
const catalogTexts = (tenantId: number, languageCode: string): TextTree => {
  const language = languageCode === 'fo' ? 'da' : languageCode
  return seedFor(tenantId).catalogTexts[language as Language] ?? {}
}

export const localization = routes()
  .get('/localization/tenant', (c) => c.json(languagesOf(tenantOf(c))))
  .get('/localization/tenantGroup/:name', (c) => c.json([100, 101, 102, 103, 104].flatMap(languagesOf)))
  .get('/localization', (c) => {
    const { languageCode = 'da', component = 'staticText', isAdmin } = c.req.query()
    // The second argument is true only for the literal text 'true'. The file route below passes
    // the same flag for the set "gt3-full".
    const staticText = servedTexts(languageCode, isAdmin === 'true')
    if (!staticText) return c.json({ message: 'language-not-found' }, 404)
    // The default component gets the bare texts. Any other value gets them wrapped together with
    // the tenant's catalog.
    if (component === 'staticText') return c.json(staticText)
    return c.json({ staticText, catalog: catalogTexts(tenantOf(c), languageCode) } satisfies CombinedTexts)
  })
  .get('/terms-and-conditions', (c) => c.json({ content: seedOf(c).terms }))

/** Written by a deployment, beside the application. */
export const versionFile = routes().get('/version.json', (c) =>
  c.json({ GIT_COMMIT_SHOP: '5a2db0c0ffee5a2db0c0ffee5a2db0c0ffee5a2d' }),
)

/** The content host: whole text files by language. */
export const content = routes()
  .get('/static/:set{gt3|gt3-full}/:language/file', (c) => {
    const texts = servedTexts(c.req.param('language'), c.req.param('set') === 'gt3-full')
    return texts ? c.json(texts) : c.json({ message: 'language-not-found' }, 404)
  })
  .get('/catalog/:tenant{tid[0-9]+-catalog}/:language/file', (c) => {
    // The tenant comes from the path, not from the request's own tenant: "tid6-catalog" gives 6.
    // The route's pattern makes sure there are digits.
    const tenantId = Number(/\d+/.exec(c.req.param('tenant'))?.[0])
    return c.json(catalogTexts(tenantId, c.req.param('language')))
  })

/**
 * Longitude comes before latitude, matching x and y in the reverse lookup.
 */
const streets: [street: string, zip: string, city: string, longitude: number, latitude: number][] = [
  ['Vesterbrogade', '1620', 'København V', 12.5575, 55.6735],
  ['Nørrebrogade', '2200', 'København N', 12.5503, 55.6938],
  ['Åboulevarden', '8000', 'Aarhus C', 10.2079, 56.1566],
  ['Vestergade', '5000', 'Odense C', 10.3837, 55.3963],
  ['Boulevarden', '9000', 'Aalborg', 9.9217, 57.0456],
  ['Havnevej', '9990', 'Skagen', 10.5931, 57.7209],
]

/** The public address service: suggestions while one types, and the address at a place. */
export const addresses = routes()
  .get('/autocomplete', (c) => {
    const query = (c.req.query('q') ?? '').toLowerCase()
    // The first run of digits is taken as the house number, or 12 if none has been typed yet.
    const number = /\d+/.exec(query)?.[0] ?? '12'
    // Everything from the first digit on is dropped, so "Vestergade 5, Odense" searches for
    // "vestergade" only.
    const words = query.replace(/\d.*/, '').trim()
    const found = streets.filter(([street, , city]) => `${street} ${city}`.toLowerCase().includes(words))
    return c.json(
      found.map(([vejnavn, postnr, postnrnavn], index) => {
        const tekst = `${vejnavn} ${number}\n${postnr} ${postnrnavn}`
        const data = {
          id: `address-${index}-${number}`,
          vejnavn,
          husnr: number,
          etage: null,
          dør: null,
          postnr,
          postnrnavn,
        }
        // The caret position is the length of the text, which puts the caret at its end.
        return { type: 'adresse', tekst, forslagstekst: tekst, caretpos: tekst.length, data }
      }),
    )
  })
  .get('/adgangsadresser/reverse', (c) => {
    const x = Number(c.req.query('x'))
    const y = Number(c.req.query('y'))
    // Plain distance in degrees. It serves to rank the streets and is not a length in kilometres.
    const distance = ([, , , longitude, latitude]: (typeof streets)[number]) =>
      Math.hypot(longitude - x, latitude - y)
    // Sorts a copy, because `sort` works in place and `streets` is shared by all requests.
    const [nearest] = [...streets].sort((a, b) => distance(a) - distance(b))
    // The sum is NaN if either coordinate is missing or not a number, so one test covers both.
    if (!nearest || Number.isNaN(x + y)) return c.json({ type: 'ResourceNotFoundError' }, 404)
    return c.json({ x, y, betegnelse: `${nearest[0]} 20, ${nearest[1]} ${nearest[2]}` })
  })
