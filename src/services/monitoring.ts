/**
 * Passes errors, spans, labels and context on to a browser monitoring agent that arrives at run
 * time through `setApm`. The agent, the labels collected before it and the switch for shortened
 * messages are state shared by the whole module. Apart from `setApm`, the facade's functions reach
 * the agent through `enabledAgent`; when that gives nothing, they return `noSpan` or undefined or
 * simply do nothing, so callers need no checks of their own. `apmDecorator` builds on `startSpan`
 * and looks the agent up at each call, so functions can be wrapped before an agent is set.
 */
interface Span {
  end(): void
}

type Labels = Record<string, string | number | boolean>

/**
 * All members are optional, so `noSpan` fits this type too and can be passed on as a transaction.
 * Check each member before calling it.
 */
export interface Transaction extends Partial<Span> {
  name?: string
  ended?: boolean
  addLabels?(labels: Labels): void
  startSpan?(name: string, type: string): Span | null | undefined
}

/** The functions of the browser monitoring agent that are used here. */
export interface MonitoringAgent {
  addLabels(labels: Labels): void
  setCustomContext(context: Record<string, unknown>): void
  setUserContext(context: Record<string, unknown>): void
  captureError(error: unknown): void
  isEnabled?(): boolean
  isStarted?(): boolean
  getCurrentTransaction(): Transaction | null | undefined
  startSpan(name: string, type: string): Span | null | undefined
  startTransaction(name: string, type: string): Transaction | null | undefined
  currentTraceIds?: Record<string, string>
}

export const ApmSpanType = Object.freeze({
  UNKNOWN: 'UNKNOWN',
  PURE_FUNCTION: 'pureFunction',
  ORLUNE_BACKEND: 'orluneBackend',
})

/**
 * One frozen object shared by all callers that get no real span. They can call `end` on it without
 * a check, any number of times.
 */
const noSpan: Span = Object.freeze({ end: () => {} })

const knownMessages = ['Cannot read property', 'is not a function', 'is not defined', 'null is not an object']

let agent: MonitoringAgent | undefined
let shortensMessages = false
/** Kept until the agent has loaded, which happens after the first screen. */
const labels: Labels = {}

/** Called once by the shell. Error messages are then shortened, so that equal errors are grouped. */
export const setIsFrontend = (isFrontend: boolean): void => {
  shortensMessages = isFrontend
}

interface ReportedError {
  errorCode?: string
  name?: string
  message?: string
  type?: unknown
  errorData?: unknown
}

/**
 * A code wins over everything else. A plain Error keeps its whole message, while a TypeError or
 * ReferenceError is reduced to the first entry of `knownMessages` it contains: "foo.bar is not a
 * function" gives "is not a function". Other names, and messages without a match, give undefined.
 */
function groupingText({ errorCode, name, message = '' }: ReportedError): string | undefined {
  if (errorCode) return errorCode
  if (name === 'Error') return message
  if (name !== 'TypeError' && name !== 'ReferenceError') return undefined
  const text = message.trim().toLowerCase()
  return knownMessages.find((known) => text.includes(known.toLowerCase()))
}

/**
 * Undefined while shortening is off, and then `withoutEmpty` drops the label. Otherwise only the
 * first letter is upper case, for codes too: "E_TIMEOUT" becomes "E_timeout".
 */
function shortMessage(error: ReportedError): string | undefined {
  const text = shortensMessages ? groupingText(error) : undefined
  return text && text.charAt(0).toUpperCase() + text.slice(1).toLowerCase()
}

/**
 * Drops only undefined and empty strings; 0, false and null are kept.
 */
const withoutEmpty = (fields: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== ''))

/**
 * If the agent has `isEnabled`, its answer alone decides. `isStarted` is asked only when that is
 * lacking, and an agent with neither counts as disabled.
 */
const enabledAgent = (): MonitoringAgent | undefined => {
  if (!agent) return undefined
  return (agent.isEnabled ? agent.isEnabled() : agent.isStarted?.()) ? agent : undefined
}

function captureError(error: unknown, extra: Record<string, unknown> = {}): void {
  const active = enabledAgent()
  if (!active) return
  // Anything can be thrown, even null or undefined, whose fields can't be read. The cast checks
  // nothing: a thrown string just has none of these fields.
  const reported = (error ?? {}) as ReportedError
  const labels = withoutEmpty({
    errorCode: reported.errorCode,
    errorName: reported.name,
    errorMessage: shortMessage(reported),
  })
  active.getCurrentTransaction()?.addLabels?.(labels as Labels)
  const context = { errorMessage: reported.message, errorType: reported.type, errorData: reported.errorData }
  // The full message goes here, the shortened one into the labels. `extra` comes last, so it
  // replaces fields of the same name and keeps its empty values. The context is set before the
  // error is captured.
  active.setCustomContext({ ...withoutEmpty(context), ...extra })
  active.captureError(error)
}

function startSpan(
  name: string,
  type: string = ApmSpanType.UNKNOWN,
  { transaction }: { transaction?: Transaction } = {},
): Span {
  const active = enabledAgent()
  // A transaction that has ended gets no further spans, not even one started directly on the
  // agent.
  if (!active || transaction?.ended) return noSpan
  return (transaction?.startSpan ? transaction.startSpan(name, type) : active.startSpan(name, type)) ?? noSpan
}

/** Use the monitoring agent only through this object. Without an agent nothing is sent, but labels are kept for it. */
export const apmFacade = Object.freeze({
  setApm(
    newAgent: MonitoringAgent | null | undefined,
    { tenantId, channel, track }: { tenantId?: number; channel?: string; track?: string } = {},
  ): void {
    // Thrown before anything is assigned, so an agent set earlier stays in use.
    if (!newAgent) throw new Error('Apm has not been defined.')
    agent = newAgent
    if (tenantId) labels.tenant = `tid${tenantId}`
    if (channel) labels.channel = channel
    if (track) labels.track = track
    // Sends the labels kept by `addLabel` together with those just set, whether or not the agent
    // is enabled.
    agent.addLabels(labels)
  },
  isEnabled: (): boolean => enabledAgent() !== undefined,
  addLabel(key: string, value: string | number | boolean): void {
    // Labels are kept only while there is no agent. One that is set but disabled gets nothing, and
    // the label isn't stored for later.
    if (agent) enabledAgent()?.addLabels({ [key]: value })
    else labels[key] = value
  },
  addCustomContext: (key: string, value: unknown): void => enabledAgent()?.setCustomContext({ [key]: value }),
  setUserContext: (key: string, value: unknown): void => enabledAgent()?.setUserContext({ [key]: value }),
  captureError,
  startSpan,
  startTransaction: (name: string, type: string = ApmSpanType.UNKNOWN): Transaction | Span =>
    enabledAgent()?.startTransaction(name, type) ?? noSpan,
  getCurrentTransaction: (): Transaction | null | undefined => enabledAgent()?.getCurrentTransaction(),
  getCurrentTraceIds: (): Record<string, string> | undefined => enabledAgent()?.currentTraceIds,
})

export interface SpanOptions {
  apmLabel?: string
  apmType?: string
  loggingEnabled?: boolean
  transaction?: Transaction
}

/** Returns the same function with its duration measured. */
export function apmDecorator<A extends unknown[], R>(
  run: (...args: A) => R,
  { apmLabel = '', apmType = '', loggingEnabled = true, transaction }: SpanOptions = {},
): (...args: A) => R {
  // Decided once, when wrapping: without logging, callers get the very function they passed in.
  if (!loggingEnabled) return run
  return (...args) => {
    const span = startSpan(apmLabel, apmType, { transaction })
    try {
      return run(...args)
    } finally {
      // Runs after a return as well as after a throw, and the result or error of `run` still
      // reaches the caller.
      span.end()
    }
  }
}
