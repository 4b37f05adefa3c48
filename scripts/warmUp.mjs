/** Files that the first page needs. Other screens are prepared when they are opened. */
const firstScreens = /^\/src\/(shell|store|templates|screens\/home)\//

const imports = /\b(?:import|export)\b(?:[\s\w$*{},]*\bfrom)?\s*"(\/[^"]+)"/g
const laterImports = /\bimport\("(\/[^"]+)"\)/g
const scripts = /<script[^>]+src="(\/[^"]+)"/g

const found = (text, pattern) => Array.from(text.matchAll(pattern), ([, path]) => path)

/** Requests the start page and its files like a browser, so that the first visit is fast. */
export async function warmUp(origin) {
  const asked = new Set()
  const ask = async (path, linksOf) => {
    if (asked.has(path)) return
    asked.add(path)
    const answer = await fetch(origin + path, { headers: { accept: path === '/' ? 'text/html' : '*/*' } })
    await Promise.all(linksOf(await answer.text()).map((link) => ask(link, ofModule)))
  }
  const ofModule = (code) => [
    ...found(code, imports),
    ...found(code, laterImports).filter((path) => firstScreens.test(path)),
  ]
  // The sandbox creates its data for the first request.
  const answers = ['/api/landingpagedata', '/api/product-catalog', '/api/v2/localization']
  await Promise.all([
    ask('/', (html) => found(html, scripts)),
    ...answers.flatMap((path) => [100, 6].map((tenantId) => ask(`${path}?tenantId=${tenantId}`, () => []))),
  ])
}
