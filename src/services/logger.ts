/*
 * Turns a reported value into a masked record, prints it and posts it to the backend.
 * postErrorToServer wraps values that aren't records, addReportFields adds the place, the stack
 * and a copy of the fields, and post sends the text. Failures on the way are printed, not passed
 * on, so a reporter needs no catch of its own.
 */
import appconfig from '@/config/appconfig'
import { isHttpFailure } from '@/domains2/libraries/mask'
import { isObjectOrArray } from './appUtils/records'
import { apiClient, type Reply } from './http'
import { mask } from './mask'

export { logEvent, LoggerProvider } from '@/providers/LoggerProvider'

type Fields = Record<string, unknown>

const deviceTraceId = `ERR-${appconfig.clientTraceId()}`

/** All fields of the value including its message. Failed requests are reduced to the important fields. */
function errorObjectOf(value: Fields): Fields {
  // getOwnPropertyNames also finds the message of an Error, which isn't enumerable and would be
  // lost in a spread.
  const fields = isHttpFailure(value)
    ? (mask(value) as Fields)
    : Object.fromEntries(Object.getOwnPropertyNames(value).map((name) => [name, value[name]]))
  // The stack is reported once, as STACKTRACE.
  delete fields.stack
  return mask({ ...fields, traceId: fields.traceId || deviceTraceId })
}

function addReportFields(value: Fields): Fields {
  const added: Fields = { href: window.location.href, errorObject: errorObjectOf(value) }
  if (value.stack) added.STACKTRACE = value.stack
  // Change the value itself, because the global error action reads `errorObject` afterwards.
  if (Object.isExtensible(value)) return Object.assign(value, added)
  // Frozen values can't take new fields, so the report gets a copy and the caller's value stays as
  // it was.
  return isHttpFailure(value) ? { ...(mask(value) as Fields), ...added } : { ...value, ...added }
}

async function postErrorToServer(error: unknown): Promise<Reply<unknown>> {
  // Building the report or JSON.stringify may throw too, hence a try around everything, although
  // post catches its own failures.
  try {
    if (error == null) {
      console.error('An error was reported without its value.')
      return undefined
    }
    if ((error as Fields).skipLogging === true) return undefined

    const value =
      isHttpFailure(error) || isObjectOrArray(error) ? (error as Fields) : { primitiveValue: String(error) }
    const reported = addReportFields(value)
    const report = isHttpFailure(reported) ? mask(reported) : mask({ ...reported })
    console.error(report)
    return await post(JSON.stringify(report))
  } catch (failure) {
    console.error(mask(failure))
    return undefined
  }
}

async function post(report: string): Promise<Reply<unknown>> {
  try {
    return await apiClient.post('/clientlogging', report)
  } catch (failure) {
    console.error('Error while sending log to server.', mask(failure))
    return undefined
  }
}

/** Reports the client's own errors to the backend; never throws and never rejects. */
export const clientErrorLogger = Object.freeze({ postErrorToServer })
