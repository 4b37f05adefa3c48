export interface BrowserInfo {
  name: string
  version: string
}

/** Browser name and major version as the backend's statistics know them. */
export function browserInfoOf(
  navigator: Pick<Navigator, 'userAgent' | 'appName' | 'appVersion'>,
): BrowserInfo {
  const agent = navigator.userAgent
  const [, name, version] = /(opera|chrome|safari|firefox|msie|trident(?=\/))\/?\s*(\d+)/i.exec(agent) ?? []
  if (name && /trident/i.test(name)) return { name: 'IE', version: /\brv[ :]+(\d+)/.exec(agent)?.[1] ?? '' }
  if (name === 'Chrome') {
    const derived = /\b(OPR|Edge)\/(\d+)/.exec(agent)
    if (derived) return { name: derived[1]!.replace('OPR', 'Opera'), version: derived[2]! }
  }
  const found =
    name && version ? { name, version } : { name: navigator.appName, version: navigator.appVersion }
  return { ...found, version: /version\/(\d+)/i.exec(agent)?.[1] ?? found.version }
}

export const platformVersionOf = (agent: string): string | undefined =>
  /\(([^)]*)\)/.exec(agent)?.[1]?.split(';')[1]

/** The first half of the public-domain test for phones. The second half lists models that can't run this application. */
const phoneWords =
  /(android|bb\d+|meego).+mobile|avantgo|bada\/|blackberry|blazer|compal|elaine|fennec|hiptop|iemobile|ip(hone|od)|iris|kindle|lge |maemo|midp|mmp|mobile.+firefox|netfront|opera m(ob|in)i|palm( os)?|phone|p(ixi|re)\/|plucker|pocket|psp|series(4|6)0|symbian|treo|up\.(browser|link)|vodafone|wap|windows ce|xda|xiino/i

export const isPhoneAgent = (agent: string): boolean => phoneWords.test(agent)
