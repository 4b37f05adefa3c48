/*
 * Sets up the APM agent from the given settings, hands it to `apmFacade`, and from then on starts
 * a transaction in a router guard before each navigation. Navigations that began before the call
 * don't pass that guard.
 */
import { init } from '@elastic/apm-rum'
import type { Router } from 'vue-router'
import appconfig, { type ApmRumSettings } from '@/config/appconfig'
import { apmFacade } from '@/services/monitoring'

const longestName = 100

/** Starts the browser monitoring agent, which records each navigation. */
export function startMonitoring(settings: ApmRumSettings, router: Router): void {
  const { protocol, hostname, port, serviceName, serviceVersion, transactionSampleRate } = settings
  const agent = init({
    serviceName,
    serviceVersion,
    transactionSampleRate,
    flushInterval: settings.flushInterval,
    centralConfig: settings.centralConfig,
    serverUrl: `${protocol}://${hostname}:${port}`,
    environment: `${appconfig.envPrefix()}-env`,
  })
  agent.setUserContext({ id: appconfig.clientTraceId() })
  agent.observe('transaction:end', (transaction) => {
    if (transaction.type !== 'user-interaction') return
    transaction.name = transaction.name.slice(0, longestName)
  })
  apmFacade.setApm(agent, { tenantId: appconfig.tenantId, channel: appconfig.channelAlias() })

  router.beforeEach((to) => {
    // Takes the pattern of the outermost record, so `/invoices/x1` and `/invoices/x2` both count
    // as `/invoices/:invoiceId`. The plain path serves when no record matches.
    const name = to.matched[0]?.path ?? to.path
    agent.startTransaction(name, 'route-change', { managed: true, canReuse: true })
  })
}
