import { PHONE_MODEL_PREFIX, PHONE_WORDS } from './phoneAgents'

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

export const isPhoneAgent = (agent: string): boolean =>
  PHONE_WORDS.test(agent) || PHONE_MODEL_PREFIX.test(agent.slice(0, 4))
