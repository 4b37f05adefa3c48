import appconfig from '@/config/appconfig'
import { outsideServices } from '@/config/env'

interface BotScore {
  ready(run: () => void): void
  execute(siteKey: string, options: { action: string }): Promise<string>
}

declare global {
  interface Window {
    grecaptcha?: BotScore
  }
}

const siteKey = (): string | undefined =>
  appconfig.recaptcha[appconfig.getBusinessModelId()]?.[appconfig.loadedEnvironment()]?.siteKey

let loading: Promise<void> | undefined

const load = (key: string): Promise<void> =>
  (loading ??= new Promise<void>((resolve, reject) => {
    const script = document.createElement('script')
    script.src = `${outsideServices.botCheckScript}?${new URLSearchParams({ render: key })}`
    script.onload = () => resolve()
    script.onerror = () => {
      loading = undefined
      script.remove()
      reject(new Error('The bot check did not load'))
    }
    document.head.append(script)
  }))

/** Invisible bot check, for business models and environments that have a key. */
export const botCheck = Object.freeze({
  /** Loads the script early, so that customers don't wait for it later. */
  install(): void {
    const key = siteKey()
    if (key) load(key).catch(() => undefined)
  },
  /** Returns a token that the backend verifies, or undefined without a key. */
  async execute(action: string): Promise<string | undefined> {
    const key = siteKey()
    if (!key) return undefined
    await load(key)
    const { grecaptcha } = window
    if (!grecaptcha) return undefined
    await new Promise<void>((resolve) => grecaptcha.ready(resolve))
    return grecaptcha.execute(key, { action })
  },
})
