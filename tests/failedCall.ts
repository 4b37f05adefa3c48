import { FailedCall } from '../src/services/http/failedCall'

const config = { method: 'get', url: '/', baseURL: '', headers: {}, timeout: 0 }

/** A call that the server has refused with this body. */
export const refusedCall = (data: unknown, status = 400) =>
  new FailedCall('refused', config, { status, data, statusText: '', headers: {}, config })

/** Nobody can say what has become of it. */
export const lostCall = () => new FailedCall('lost', config)
