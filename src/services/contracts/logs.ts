/** A report of an error: the error's own fields and these. */
export interface ClientErrorReport {
  /** The page's address at the time. */
  href: string
  errorObject: { traceId: string; [field: string]: unknown }
  STACKTRACE?: string
  /** The reported value as text, if it isn't an object. */
  primitiveValue?: string
  [field: string]: unknown
}

export interface LogEventRecord {
  message: string
  eventName: string
  eventCategory: string
  eventDomain: string
  data?: unknown
}
