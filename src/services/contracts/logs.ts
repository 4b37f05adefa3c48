/** An error as the client reports it: the value's own fields, and these. */
export interface ClientErrorReport {
  /** The page's address at the time. */
  href: string
  errorObject: { traceId: string; [field: string]: unknown }
  STACKTRACE?: string
  /** Text of a reported value that is no record. */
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
